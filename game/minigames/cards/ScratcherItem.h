#pragma once
#include "engine/ui/ScratchCover.h"
#include "game/data/config/ScratcherGameConfig.h"

class Text;

// A cell of a scratch card. It counts as uncovered when the player can read its amount.
class ScratcherItem : public Component {
public:
    Event<float> OnTouch; // how much of the amount can be seen now
    Event<const std::string&> OnScretched;

    void Setup(const ScratcherGameConfig::Item& item);
    void Reset(); // covered again

    void ShowWinSignal(); // it is one of three alike
    void Darken();        // three others are

    void EnableInteraction() { scratch->isScratchable = true; }
    void DisableInteraction() { scratch->isScratchable = false; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void OnScratchProgressHandler(const Rect& touched);
    Rect AmountPlace() const;

    Ref<Text> txtAmount;
    Ref<ScratchCover> scratch; // one lies over all cells of a card
    Ref<SceneObject> imgSignal;
    Ref<SceneObject> shade;

    std::string id;
    bool isScratched = false;
};
