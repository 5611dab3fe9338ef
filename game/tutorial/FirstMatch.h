#pragma once

// A new player begins with a match against a robot, who teaches him All Fives, also without a connection.
// False if he has had it.
bool BeginFirstMatch();
