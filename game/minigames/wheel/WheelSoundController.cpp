/*
 * Plays the wheel pointer's clicks from a growing pool of sources and its rattle from one looped
 * source kept apart. PlayRegular and PlayCommon are called as the pointer moves, and Frame ends a
 * rattle that is no longer asked for.
 */
#include "game/minigames/wheel/WheelSoundController.h"

#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/minigames/wheel/WheelSoundControllerSettings.h"
#include "game/services/Services.h"

#include <algorithm>
#include <utility>

namespace {

bool IsPlaying(const Ref<SoundSource>& source) {
    return source && source->IsPlaying();
}

}

void WheelSoundController::PlayRegular() {
    // Unlooping lets the clip run out instead of cutting it off; until then clicks stay silent.
    if (IsPlaying(commonSource)) return commonSource->SetLooped(false);
    // Checked before a source is taken, so the pool never outgrows the limit. The rattle is not
    // counted.
    if (CountOfPlayingSources() >= settings->maxPlayingClips) return;
    Play(*TakeFreeSource(), settings->GetRegularClipByIndex(++currentIndex));
}

void WheelSoundController::PlayCommon() {
    isRattling = true;
    if (!commonSource) commonSource = AddSource(WheelSoundType::Common);
    if (commonSource->IsPlaying()) return;
    commonSource->SetLooped(true);
    Play(*commonSource, settings->GetCommonClip());
}

// A player may leave while the wheel is fast: then no click ends the rattle.
void WheelSoundController::Frame() {
    // The flag is read and cleared in one step, so PlayCommon must set it anew before the next
    // frame.
    if (!std::exchange(isRattling, false) && commonSource && commonSource->IsLooped())
        commonSource->SetLooped(false);
}

int WheelSoundController::CountOfPlayingSources() const {
    return static_cast<int>(std::ranges::count_if(sources, &IsPlaying));
}

Ref<SoundSource> WheelSoundController::TakeFreeSource() {
    const auto found = std::ranges::find_if_not(sources, &IsPlaying);
    return found == sources.end() ? sources.emplace_back(AddSource(WheelSoundType::Regular)) : *found;
}

Ref<SoundSource> WheelSoundController::AddSource(WheelSoundType type) const {
    SoundSource& source = soundHolder->Add<SoundSource>();
    settings->ApplyAudioSourceSettings(source, type);
    return &source;
}

void WheelSoundController::Play(SoundSource& source, Ref<Sound> clip) {
    // Looked up at each start, so a changed setting holds from the next sound on.
    source.SetMuted(!Services::Get<IDataService>()->Settings().General.IsSoundOn());
    source.SetClip(clip);
    source.Play();
}

void WheelSoundController::Fields(FieldList& f) {
    f("settings", settings);
    f("soundHolder", soundHolder);
}
