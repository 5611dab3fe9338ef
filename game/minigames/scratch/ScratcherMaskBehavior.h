#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/ScratchCover.h"
#include "game/minigames/scratch/ScratcherBlockInfo.h"
#include "game/ui/sound/SoundEffectType.h"

#include <optional>
#include <vector>

class ScratcherTutorialBlock;

// The ticket of the menu's scratch card, and the cover over it. What it wins is settled when it is made:
// three cells have the same prize then, and no other prize is there more than twice. The player finds out by
// scratching.
class ScratcherMaskBehavior : public Component {
public:
    Event<const ScratcherPrizeData&> OnWin; // three alike are uncovered
    Event<> OnLose;                         // there can't be three any more
    Event<> OnMaskClicked;                  // a finger came to the cover before a game had begun

    // --- The ticket

    void PrepareGame(); // makes one and covers it
    bool HasTicket() const { return hasTicket; }
    std::optional<ScratcherPrizeData> GetPrize() const; // none: it loses
    int HighestAmount() const;                          // among all prizes

    // --- Scratching

    void SetGameStarted();
    void SetGameFinished() { mask->isScratchable = false; }
    bool GameInProgress() const { return mask->isScratchable; }

    void SetMaskRandomImage();
    void ShowTutorial();
    void HideTutorial();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;

private:
    void Init();
    const ScratcherPrizeData& GetRandom() const { return ScratcherPrizeData::GetRandom(prizes); }
    std::vector<ScratcherPrizeData> FillCells(const ScratcherPrizeData& won) const;

    void OnPointerDown(const PointerEvent& event);
    void LookForClick(const PointerEvent& event);
    void HandleTouchMovement(glm::vec2 position);
    void CheckBlock(const Rect& touched);
    Rect AmountPlace(std::size_t block) const;
    void CheckWin();
    void Win(const ScratcherPrizeData& prize);
    void Lose();
    int CountOpened(const ScratcherPrizeData& prize) const;

    std::vector<Ref<ScratcherBlockInfo>> ScratcherBlocks; // row by row
    glm::vec2 gridSize{4, 3};
    std::vector<ScratcherPrizeData> prizes;
    Ref<ScratcherTutorialBlock> tutorial;
    Ref<ScratchArea> area;
    Ref<ScratchCover> mask;
    std::vector<Ref<Picture>> maskSprites; // it is any of them
    std::vector<SoundEffectType> scratchSounds = {SoundEffectType::Scratch1, SoundEffectType::Scratch2,
                                                  SoundEffectType::Scratch3, SoundEffectType::Scratch4};

    bool hasTicket = false;
    bool isScratched = false; // a game has begun on this ticket

    bool isMaskClicked = false; // by the finger that is down
    double touchStartTime = 0;
    glm::vec2 touchStartPos{0};
    double lastSoundPlayTime = 0;
    int lastScratchSoundIndex = -1;
};
