#pragma once
#include "engine/scene/Component.h"
#include "game/minigames/SpinwheelPrize.h"

class Animator;
class Text;

using ScratcherPrizeData = SpinwheelPrize;

// A cell of the scratch card: the prize under its cover, and whether the player has found it.
class ScratcherBlockInfo : public Component {
public:
    void Init(const ScratcherPrizeData& prize); // and it is covered again
    bool EqualPrize(const ScratcherPrizeData& prize) const { return prizeData._id == prize._id; }

    void Open() { opened = true; }
    bool Opened() const { return opened; }
    const ScratcherPrizeData& PrizeData() const { return prizeData; }

    void Select();   // one of three alike
    void Unselect(); // three others are

    void Fields(FieldList& f) override;

private:
    Ref<Text> value;
    Ref<Animator> animator;
    bool opened = false;
    ScratcherPrizeData prizeData;
};
