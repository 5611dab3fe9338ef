#pragma once

// Lets templates name the components of the store.
void AddStoreClasses();
