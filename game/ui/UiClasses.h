#pragma once

// Lets templates name the components of dialogs, sounds and overlays.
void AddUiClasses();
