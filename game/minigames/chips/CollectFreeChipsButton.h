#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

class BigChipsAnimation;
class Button;
class IDataService;
class Image;
class NetworkService;
class Text;
class UserData;

// Brings the free chips that come by themselves. Until there are new ones it counts down.
class CollectFreeChipsButton : public Component {
public:
    // How many there are, in both variants.
    static constexpr int ChipsPrizeA = 75;
    static constexpr int ChipsPrizeB = 600;

    // Before all else.
    void Construct(Ref<IDataService> newDataService, Ref<NetworkService> newNetworkService);
    void Click();
    // Has the server give them, wherever they are offered, and tells how many there are.
    static int Collect(IDataService& data, NetworkService& network);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;

private:
    float collectTime() const; // in seconds, never less than are left
    void TakeProfile(const UserData&) { ShowTime(); }
    void ShowTime();
    void OnTimerEnded() { Show(true); }
    void OnTimerOn() { Show(false); }
    void Show(bool isReady);

    Ref<BigChipsAnimation> bigChipsAnimation;
    Ref<Button> button;
    Ref<Text> timerText;
    // What is seen when they are there, and while the player waits for them.
    Ref<SceneObject> collectText;
    Ref<SceneObject> collectLaterText;
    Ref<SceneObject> giftGo;
    Ref<SceneObject> clockGo;
    Ref<Image> chipsImage;
    Ref<Picture> chipsOn;
    Ref<Picture> chipsOff;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    int previousSeconds = 0;
};
