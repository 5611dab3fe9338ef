#pragma once

// Lets templates name the components of the scratch cards in windows of their own.
void AddCardsClasses();
