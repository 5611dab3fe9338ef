#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/data/MiniGamesWinData.h"

#include <vector>

class Button;
class HiLoBonesContainer;
class IDataService;
class NetworkService;
struct WebResponse;

// What the player presses in Higher or Lower: play or go on, and his two answers. A game costs one token,
// which the server has to take before it begins.
class HiLoBoneButtons : public Component {
public:
    Event<> OnPlayPressed; // a game begins or goes on

    Ref<SceneObject> playButton; // with that to collect
    Ref<Button> hiloplayButton;
    Ref<Button> buyTokensButton;

    void PressPlay();
    void ChangeMode(bool playing); // whether he is asked for an answer
    void ActivateHiLoButton() { SetAnswersInteractable(true); }
    void DeactivateHiLoButton() { SetAnswersInteractable(false); }
    TokenType UsedTokenType() const { return usedTokenType; }

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void TakeAnswer(const WebResponse& reply);
    void StopPlay(); // until he has collected
    void SetAnswersInteractable(bool isInteractable);

    Ref<SceneObject> gameButton;
    std::vector<Ref<Button>> HiLobutton;
    Ref<SceneObject> collectLater; // lies where nothing can be collected while he answers
    Ref<HiLoBonesContainer> container;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    TokenType usedTokenType = TokenType::Free;
    bool isSpending = false; // the server has not answered yet
};
