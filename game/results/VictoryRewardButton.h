#pragma once
#include "game/ui/windows/ButtonBase.h"

class IDataService;
class NetworkService;
class Text;

// Offers chips for a video, in the results of a match. Who has watched it sees a big chip, which then flies
// to his balance, and the button is gone; without a reward he can try again.
class VictoryRewardButton : public ButtonBase {
public:
    // Before all else.
    void Construct(Ref<IDataService> dataService, Ref<NetworkService> networkService);
    // Writes how many chips there are.
    void Initialize();

    void Click() override;

    void Fields(FieldList& f) override;

private:
    int Price() const;
    Routine CloseSocketAndShowAd();
    void ShowRewardedAd();
    void OnSucceedAd();
    void OnFailedAd();
    void AnimateBigChips(int chipsCount);

    Ref<Text> collectChipsLabel; // "+1,200 chips"
    Ref<Text> txtChipsValue;     // the number alone
    Ref<SceneObject> bigChip;    // not a part of the button
    Ref<Text> bigChipText;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Handle routine;
};
