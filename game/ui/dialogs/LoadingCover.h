#pragma once
#include "game/ui/DialogManager.h"

class LoadingBehavior;

// Keeps the player waiting as long as it is there. Whoever waits owns it: a routine takes it along when it
// ends, also when its object is switched off or destroyed.
//
//     Routine PlayerName::Change(std::string name) {
//         const LoadingCover cover;
//         ...
class LoadingCover {
public:
    explicit LoadingCover(const LoadingLook& look = {});
    ~LoadingCover();
    LoadingCover(const LoadingCover&) = delete;
    LoadingCover& operator=(const LoadingCover&) = delete;

private:
    Ref<LoadingBehavior> loading; // none where somebody has hidden it, for all who wait
};
