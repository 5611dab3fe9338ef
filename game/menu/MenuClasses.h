#pragma once

// Lets templates name the components of the main menu.
void AddMenuClasses();
