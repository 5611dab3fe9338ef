#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

#include <string>

class AmountView;
class Grid;
class RoomField;

// What a new level brings.
struct LevelNews {
    std::string levelName;
    int levelNumber = 0;
    int goldBones = 0;
    int dominoChips = 0;
    bool unlocksDrawBlock = false;
    bool unlocksMissions = false;
    bool unlocksEvents = false;
    std::string room; // that opens; none if empty
};

// A new level: its shield drops into the dialog, the stars appear, the amounts count, and below them stands
// what has opened.
class UniversalLevelDialog : public UniversalDialog {
public:
    void Initialize(const DialogTexts& texts, const LevelNews& news);

    void Fields(FieldList& f) override;

private:
    Ref<Text> badge;
    Ref<Text> level;
    Ref<AmountView> goldBonesCount;
    Ref<AmountView> dominoChipsCount;
    Ref<Grid> unlocked; // around the following
    Ref<RoomField> room;
    Ref<SceneObject> panelUnlockedDrawBlock;
    Ref<SceneObject> panelUnlockedDailyMissions;
    Ref<SceneObject> panelEvents;
};
