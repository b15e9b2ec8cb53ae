import { TestBed } from '@angular/core/testing';
import { BrowserTestingModule, platformBrowserTesting } from '@angular/platform-browser/testing';

// Needs a document, so tests with it begin with `// @vitest-environment jsdom`.
TestBed.initTestEnvironment(BrowserTestingModule, platformBrowserTesting());

export { TestBed };
