#pragma once

// What templates of windows and of the menu may consist of.
void AddWindowClasses();
