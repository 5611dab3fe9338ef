#pragma once

// Lets templates name the components of the menu's scratch card.
void AddScratchClasses();
