#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

// Opens the player's first match.
class TutorialDialog_Start : public UniversalDialog {};

// Closes it, with chips for the first real table.
class TutorialDialog_End : public UniversalDialog {};

// The same for who has left the first match early.
class TutorialDialogSkippedAfterFirstEnter : public UniversalDialog {};

// Explains the game.
class GameplayTutorialDialog : public UniversalDialog {};
