#pragma once
#include "engine/scene/SceneObject.h"

class IDataService;
class PlayerData;
class ProgressBar;
class Text;

// How far the player is on his way to the next level, in numbers and as a bar. After a match it first stands
// where he was before, until what he has earned flies in. Only where rooms open by levels.
class XpView : public Component {
public:
    Ref<ProgressBar> slider;
    Ref<Text> txtXpAmount;

    // Of the experience that he has in all.
    void SetXpText(int value);
    // Counts from there to what he has now.
    void SetXpText(int value, float duration);

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    void Show(const PlayerData& player);
    void ForgetEarned() const;

    Ref<IDataService> dataService;
};
