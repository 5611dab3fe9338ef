#pragma once
#include "game/ui/UniversalYesNoDialog.h"

// A friend asks for a match.
class ChallengeFriendDialog : public UniversalYesNoDialog {};

// The player has asked a friend, who has not answered yet.
class ChallengeInProgressDialog : public UniversalDialog {};
