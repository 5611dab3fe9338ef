#pragma once
#include "engine/scene/Callback.h"

// Leads on to the player's friends. Who is not signed in with Facebook, by which they are found, is asked to
// link his account with it first, and stays where he is if he does not.
void EnterFriends(const Callback<>& goOn);
