#pragma once
#include "game/data/MiniGamesWinData.h"
#include "game/minigames/scratch/ScratcherBlockInfo.h"

class FullscreenWindowBehavior;
class IDataService;
class InfoSquareButton;
class MovingCurrencyContainer;
class NetworkService;
class ScratcherMaskBehavior;
class UserData;
struct WebResponse;

// The game of the menu's scratch card. The first touch of a ticket costs a token. What it wins is claimed as
// soon as the server has taken that, and the player sees it when he has found it.
class ScratcherWindow : public Component {
public:
    void StartGame();
    void PrepareToStart();    // a new ticket
    void PrepareAndWatchAd(); // the same, for a video if there is no token
    void BuyToken();
    void PressCrossButton();
    void UpdateState(ScratcherWindowType type);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Destroyed() override;

private:
    void TakeAnswer(const WebResponse& reply);
    void OfferTokens();
    void ShowGameResult(const ScratcherPrizeData& prize);
    void OnLoseHandler();
    Routine PrepareWithToken();
    void ShowBalance(const UserData& user);
    void OnHideWindow();
    void SetWindow() const;
    void SetButton() const;

    Ref<ScratcherMaskBehavior> mask;
    Ref<FullscreenWindowBehavior> window;
    Ref<InfoSquareButton> crossButton;
    Ref<SceneObject> ScratcherMainWindow; // the card; it shakes when it is lost
    Ref<SceneObject> win;                 // what stands beside it
    Ref<SceneObject> lose;
    Ref<SceneObject> tips;
    Ref<SceneObject> game;
    Ref<SceneObject> playAgainButton;
    Ref<SceneObject> forToken; // what is written on it: what the next card costs
    Ref<SceneObject> forVideo;
    Ref<Text> winText;
    Ref<Text> maxWin;
    Ref<MovingCurrencyContainer> flight; // of the prize to the balance

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    ScratcherWindowType state = ScratcherWindowType::Game;
    bool neverPlay = true;
    bool isSpending = false; // the server has not answered yet
};
