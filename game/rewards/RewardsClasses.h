#pragma once

// Lets templates name the components of what players receive.
void AddRewardsClasses();
