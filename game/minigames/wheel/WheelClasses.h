#pragma once

// Lets templates name the components and settings of the big wheel.
void AddWheelClasses();
