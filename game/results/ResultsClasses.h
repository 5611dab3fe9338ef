#pragma once

// Lets templates name the components of rewards.
void AddResultsClasses();
