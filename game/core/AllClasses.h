#pragma once

// Lets templates and data assets name every class of the layer and of the game.
void AddAllClasses();
