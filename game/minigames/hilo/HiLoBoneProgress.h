#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Tween.h"
#include "game/minigames/hilo/HiLoBoneCheckpoint.h"

class Button;
class HiLoBonesContainer;
class Text;

// The ladder of prizes in Higher or Lower. Right answers lead from one to the next. Whoever has just reached
// one can collect it; a wrong answer leads back to the ground.
class HiLoBoneProgress : public Component {
public:
    Event<const HiLoBoneCheckpoint&> OnPressCollect;

    Ref<Button> button; // to collect

    void AddPoint(int count);
    void Reset();
    void Press();
    void SetButtonInteractable(bool isInteractable);

    const std::vector<HiLoBoneCheckpoint>& Checkpoints() const { return checkpoints; }
    const HiLoBoneCheckpoint& Reached() const; // the last one

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override { ShowMarks(); }

private:
    bool IsAtTop() const; // and has reached it
    void ShowMarks() const;
    void UpdatePosition(bool updatePrize);
    void ShowProgressMessage() const;
    void FillTo(float height);
    void SetHeight(float height);
    float MarkHeight(std::size_t checkpoint) const;
    float TargetHeight() const;

    std::vector<HiLoBoneCheckpoint> checkpoints; // the lowest first
    Ref<HiLoBonesContainer> container;
    Ref<SceneObject> slider; // the bar; it grows from its foot
    Ref<Text> reward;        // what the player would get now
    Ref<Text> tipBlockText;  // the highest prize
    float fillTime = 0.4f;

    std::size_t current = 0; // the one that he climbs to
    int points = 0;          // his right answers on this way
    float minH = 0;          // of the empty bar
    Tween filling;
};
