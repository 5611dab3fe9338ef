#pragma once

// Lets templates name the components that lie ready.
void AddShelfClasses();
