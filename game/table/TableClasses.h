#pragma once

// Lets templates name the components of the table.
void AddTableClasses();
