#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/table/Bone.h"

#include <cstdint>
#include <string>
#include <vector>

class HiLoBone;
class HiLoBoneButtons;
class HiLoBoneProgress;
class HiLoRing;
class HiLoTutorialBlock;
class IDataService;
class InfoSquareButton;
class LocalizedUIText;
class MovingCurrencyContainer;
class NetworkService;
class Particles;
class Text;
class UserData;
struct HiLoBoneCheckpoint;

// What the screen is laid out for: a game that may begin, or one that runs.
enum class HiLoWindowType : std::uint8_t { Token, Play };

// The game Higher or Lower. A ring holds all tiles, and the player one more, the same as the first of the
// ring. He says whether the one at which the ring comes to rest has more pips or fewer. Right answers lead up
// the ladder of prizes, a wrong one ends the game.
class HiLoBonesContainer : public Component {
public:
    static inline Event<> OnLastCheckpointAchieved;

    Ref<Text> middleText;
    Ref<Text> progressMessage;
    Ref<SceneObject> shareBlock;
    bool gameInProgress = false; // a token was taken for it

    const std::vector<Bone>& BannedBone() const { return bannedBone; }
    bool isDemo() const { return demo; }

    void ShowBoneBeforGame();
    void HideWindow(); // whatever moves is at its end

    void PressHigher() { Press(true); }
    void PressLower() { Press(false); }
    void BuyToken(); // and comes back
    void PressCrossButton();

    void UpdateWindow(HiLoWindowType type);
    static void LastCheckpointAchieved() { OnLastCheckpointAchieved.Raise(); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override { PrepareToStart(); }
    void Destroyed() override;

private:
    enum class State : std::uint8_t { Rotation, Showing, Waiting };

    void PrepareToStart();
    void TakeProfile(const UserData& user);
    void OnPlayPressed();
    void GoOn();
    void HoldPrize();
    void GiveUpPrize();
    void OnPressCollectHandler(const HiLoBoneCheckpoint& checkpoint);

    // --- One round after the other

    Routine PlayRounds();
    void DealBones();
    Routine CreateBonesAtStart();
    Routine ShowYourBone();
    void PlaceYourBone();
    void Press(bool higher);
    Routine StartRotation();
    void OnRotationFinished(const Bone& target);
    void ShowRight();
    void ShowWrong();
    Routine HideBone(int slot);

    int MaxPips = Bone::highestHalf;
    std::vector<Bone> bannedBone; // none of them opens a round
    Color normalColor;            // of the frame and the player's tile
    Color loseColor;              // and after a wrong answer

    Ref<HiLoRing> ring;
    Ref<HiLoBone> prevBone;    // the player's
    Ref<HiLoBone> currentBone; // that takes its place in this round
    Ref<Text> pipsCount;
    Ref<LocalizedUIText> pipsUnit;
    Ref<HiLoBoneProgress> progress;
    Ref<HiLoBoneButtons> buttons;
    Ref<HiLoTutorialBlock> tutorialBlock;
    Ref<SceneObject> prevBoneBlock;
    Ref<SceneObject> tipBlock;
    Ref<SceneObject> tryGameBlock;
    Ref<Text> playButtonText;
    Ref<InfoSquareButton> crossButton;
    Ref<Particles> stars;
    Ref<MovingCurrencyContainer> flight; // of a prize to the balance

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    HiLoWindowType windowType = HiLoWindowType::Token;
    State state = State::Showing;
    std::vector<Bone> freeBones; // in the order of the ring
    glm::vec3 yourScale{1};      // of the player's tile
    std::string heldPrize;       // the id of the one that he may collect, if there is one
    bool isHigher = false;       // his answer
    bool canContinue = false;    // he has pressed Play or Go on
    bool demo = true;            // nothing is played for yet
};
