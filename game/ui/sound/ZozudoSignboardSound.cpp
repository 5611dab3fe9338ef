/*
 * Plays a wind sound and, 1.9 seconds later, the signboard sound, and does so only during a first
 * loading. One routine waits for the main manager and then for the remote config before it starts
 * the second, whose handle lets a skipped loading stop it.
 */
#include "game/ui/sound/ZozudoSignboardSound.h"

#include "game/core/MainManager.h"
#include "game/data/player/AuthData.h"
#include "game/social/online/OnlineServices.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float secondsOfWindAlone = 1.9f;
constexpr float secondsOfSwinging = 7;

}

void ZozudoSignboardSound::Started() {
    Start(WaitForFirstMenu());
}

Routine ZozudoSignboardSound::WaitForFirstMenu() {
    while (!MainManager::I) co_await NextFrame();
    MainManager::I->OnLoadingSkip.Add(this, &ZozudoSignboardSound::StopSwingShot);
    if (MainManager::I->Booted() || !MainManager::IsFirstLoading()) co_return;
    // Only then it is known which way players are received.
    while (OnlineServices::Instance->ConfigStatus == RemoteConfigStatus::Local) co_await NextFrame();
    if (AuthData::I.flow != "b") swing = Start(SwingShot());
}

Routine ZozudoSignboardSound::SwingShot() {
    SoundManager::PlayOneShot(SoundEffectType::Wind);
    co_await Seconds(secondsOfWindAlone);
    // Raised before the call, which gets a pointer to this flag. It falls again after 7 seconds,
    // or earlier if the component is disabled.
    playSound = true;
    SoundManager::I->PlaySignboardSound(this, &ZozudoSignboardSound::playSound);
    co_await Seconds(secondsOfSwinging);
    playSound = false;
}

void ZozudoSignboardSound::StopSwingShot() {
    Stop(swing);
    SoundManager::I->StopSignboardSound();
}
