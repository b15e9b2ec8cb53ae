import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { LoginPage } from './login.page';
import { LoginService } from './login.service';

@NgModule({
  imports: [CoreModule, RouterModule.forChild([{ path: '', component: LoginPage }])],
  providers: [LoginService],
})
export class LoginModule {}
