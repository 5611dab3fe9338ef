#pragma once

class UserData;

// Whether the player registered with this version of the game or a later one. Only the number in the middle
// of the version counts: 59 in 1.59.2.
bool IsRegisteredSince(const UserData& user, int minorVersion);
