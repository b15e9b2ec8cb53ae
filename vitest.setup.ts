// Services are compiled on the fly in the tests, the app itself ahead of time.
import '@angular/compiler';
