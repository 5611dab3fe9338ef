#pragma once

// Lets templates name the components of the small helps.
void AddBasicsClasses();
