#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/minigames/cards/ScratcherMatchResultView.h"
#include "game/table/IResultsWindow.h"
#include "game/ui/windows/IWindow.h"

#include <cstdint>
#include <string>
#include <vector>

class Button;
class GroupOpacity;
class IDataService;
class IInterstitialService;
class Image;
class MatchResultPlayerView;
class MovingCurrencyContainer;
class NetworkService;
class Panel;
class Particles;
class Text;
class VictoryRewardButton;
class WindowService;

// How a match has ended: who has won, with how many points, and what it has brought. From here the player
// goes to another match in the same room, or answers an opponent who wants to play against him again. Who has
// lost can have a part of his stake back for a video, and who has won may scratch a card.
//
// Its operations lie in VictoryWindowPlayers.cpp (what it shows), VictoryWindowPanels.cpp (the panel in the
// middle) and VictoryWindowNextMatch.cpp (the ways to another match).
class VictoryWindowPlayers : public Component, public IWindow, public IResultsWindow {
public:
    static inline Event<> OnEnterVictoryWindow;

    ::WindowType WindowType() const override { return ::WindowType::Victory; }

    void Setup(const std::vector<SimplePlayerInfo>& players, Own<Picture> tablePicture = {}) override;
    void EndForLeaver() override { StopAllRoutines(); }

    // --- Another match

    void Reset(); // the player wants one
    void RematchFailed();
    // No table was found, or the player lacks the chips: he can try again.
    void EnableButtons() { SetButtonsInteractable(true); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    // --- What it shows

    void ShowTable();
    void ShowTitle(const SimplePlayerInfo& winner);
    void ShowPlayers(const std::vector<SimplePlayerInfo>& players);
    void ShowRing();
    void ShowPrize(const SimplePlayerInfo& winner);
    void OnProfileInfoUpdatedHandler();
    void UpdateShareButtonActivity();
    void SetupBunner();
    void OnBannerHandler();
    void SetButtonsInteractable(bool isNow);

    // --- The panel in the middle, and what comes before and after it

    void SetupYouLostPanel();
    Ref<SceneObject> PanelToShow() const;
    void CheckNextRoomDialog(const Callback<>& OnClose);
    void ShowPanels();
    void HidePanel(SceneObject& panel, float delay);
    void HideYouLostPanel();
    void HideScratchPanel();
    void OnWatchAdHandler();
    void Refund();
    void OnPlayScratcherHandler();
    Routine PlayScratcher();

    // --- Another match

    void ResetAction();
    Routine ResetGame();
    void ShowAdAndPlayAgain();
    void DecideAndInitPlayAgain();

    void OnPlayerEnter(const SimplePlayerInfo& player);
    void OnPlayerLeft(const SimplePlayerInfo&) { RematchFailed(); }
    void OnReplayRejected(const std::string&) { RematchFailed(); }
    void OnYesPress(const SimplePlayerInfo& opponent);
    void OnNoPress();
    void InitReplay();

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<WindowService> windowService;
    Ref<IInterstitialService> interstitialService;

    std::vector<Ref<MatchResultPlayerView>> resultPlayers;
    Ref<SceneObject> first; // on the left; the others there are made like it
    Ref<SceneObject> second;
    Ref<SceneObject> playerTab0; // all on the left, and on the right
    Ref<SceneObject> playerTab1;
    Ref<SceneObject> between;           // where a panel can show in the place of what lies there
    Ref<GroupOpacity> roomPreviewImage; // dimmed, behind the results
    Ref<Image> table;
    Own<Picture> tablePicture;
    Ref<Text> title;
    std::vector<Ref<Panel>> lines; // of the banner, in brass for a winner
    Ref<SceneObject> confetti;
    std::vector<Ref<SceneObject>> stars;
    Ref<Text> prize;
    Ref<MovingCurrencyContainer> flight; // of its chips to the winner
    Ref<SceneObject> level;              // how far the player is on his way to the next one,
    Ref<SceneObject> ring;               // and to this room's ring
    Ref<SceneObject> shareObject;

    Ref<Button> retryButton;
    Ref<VictoryRewardButton> victoryRewardButton;
    Ref<Button> bttnBanner;
    Ref<SceneObject> panelYouLost;
    Ref<Text> txtYouLostValue;
    Ref<Text> txtRefundValue;
    Ref<Button> bttnWatchAd;
    Ref<SceneObject> panelScratcher;
    Ref<Button> bttnPlayScratcher;
    Ref<Particles> scratcherParticles;
    Own<WaitingScratchCard> scratchCard;

    bool hasWon = false;
    int refund = 0;
};
