#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/AsyncResult.h"
#include "engine/scene/SceneObject.h"
#include "game/minigames/SpinwheelPrize.h"

class ArrowSpinner;
class IDataService;
class Image;
class NetworkService;
class Particles;
class SpinWheelButtonDefaultView;
class SpinwheelRoll;
class SpinwheelTutorialBlock;
class SpinwheelWheel;
class SpinwheelWheelElement;
class Text;
class UserData;
class WheelSoundController;

// The game of the big wheel. Each spin costs a token. Its prize is drawn before the wheel moves, and claimed
// as soon as the token is taken, while the wheel still turns. Who has no token left can earn one by a video,
// once a day; else he sees the premium wheel, which rests until the next free token comes.
class SpinwheelWindow : public Component {
public:
    void Init(bool isPremium);
    void Leave(); // the prize of a spin that has begun is paid all the same

    void PressSpin();
    void BuyToken(); // and comes back

    // What there is to win for this player, one prize for each sector.
    const std::vector<SpinwheelPrize>& Prizes() const;
    const std::vector<SpinwheelPrize>& PrizesA() const { return prizes; }
    const std::vector<SpinwheelPrize>& PrizesB() const { return prizesB; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void SetState(ScratcherWindowType newState);
    void FillSectors();

    // --- A spin

    void TakeTouch();
    void TakeThrow(float speed, float sign, float acceleration);
    void StartRoll(float speed = 0, float sign = 0);
    Routine Roll(float speed, float sign);
    Ref<SpinwheelWheelElement> DrawSector() const;
    AsyncResult<bool> SpendToken(const SpinwheelPrize& prize);
    Routine ShowWin(Ref<SpinwheelWheelElement> sector);

    // --- What comes after it

    void GoOn();
    void OfferTokenForAd();
    void GetTokenByAd();
    void StartNew();
    void DeclineAd();
    void WatchAdAndChangeWheelToPremium();
    void ChangeWheelToPremium();
    Routine ChangeWheel();
    void TakeFreeToken(const UserData& user);

    std::vector<SpinwheelPrize> prizes;
    std::vector<SpinwheelPrize> prizesB; // for who is given more
    float angleSector = 30;

    Ref<SpinwheelWheel> wheel;
    Ref<SpinwheelRoll> roll;
    Ref<ArrowSpinner> arrow;
    Ref<WheelSoundController> wheelSoundController;
    Ref<Image> imgWheel; // the disc
    Ref<Picture> defaultWheel;
    Ref<Picture> premiumWheel;
    Ref<SceneObject> wonSector; // darkens all others
    Ref<SpinwheelTutorialBlock> tutorial;

    Ref<SceneObject> offer;
    Ref<Text> maxWin;
    Ref<SceneObject> infoBlock; // what a spin costs
    Ref<SpinWheelButtonDefaultView> premiumContainer;
    Ref<SceneObject> winBlock;
    Ref<Text> chipsWin;
    Ref<Image> winIcon;
    Ref<Image> bigPrize; // flies to its counter
    Ref<Particles> stars;
    Ref<SceneObject> spinButton;
    Ref<SceneObject> spinPrice;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    ScratcherWindowType state = ScratcherWindowType::Tips;
    std::vector<Ref<SpinwheelWheelElement>> elements;
    std::vector<SpinwheelPrize> curPrizes; // empty if the wheel cannot be played
    AsyncResult<bool> token;               // false if that of the present spin was refused
    Handle rolling;
    Handle changing; // to the premium wheel
};
