#pragma once

// Lets templates name buttons, toggles, fields, scroll areas and the like.
void AddControlClasses();
