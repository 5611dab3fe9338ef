/*
 * Keeps the player's options in the device's preferences and tells listeners when the music, the
 * sound or the language is set. The value is stored before the event is raised, so a listener that
 * asks back gets the new one.
 */
#include "game/data/GeneralData.h"

#include "engine/services/IPhone.h"
#include "game/basics/LanguageCodeUtility.h"
#include "game/basics/PlayerPrefsUtility.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/RoomData.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

namespace {

constexpr std::string_view languageKey = "language";

std::string PhoneLanguage() {
    const Ref<IPhone> phone = Services::Get<IPhone>();
    return LanguageCodeUtility::GetCode(phone ? phone->Language() : "");
}

}

bool GeneralData::Option::Is() const {
    return PlayerPrefsUtility::GetBoolFromInt(key, isAtFirst);
}

void GeneralData::Option::Set(bool newIs) const {
    PlayerPrefsUtility::SetIntFromBool(key, newIs);
}

void GeneralData::SetMusicOn(bool isOn) {
    isMusicOn.Set(isOn);
    OnMusicSwitched.Raise(isOn);
}

void GeneralData::SetSoundOn(bool isOn) {
    isSoundOn.Set(isOn);
    OnSoundSwitched.Raise(isOn);
}

// The stored choice is left alone during the first match, so it holds again afterwards.
bool GeneralData::IsAutomaticDraw() const {
    return isAutomaticDraw.Is() && !dataService.Match().isTutorial;
}

void GeneralData::SetLanguage(std::string_view code) {
    Preferences::SetText(languageKey, code);
    LoadLanguage();
}

// Without a stored choice the phone's language counts. The event is raised even if the language
// stays the same.
void GeneralData::LoadLanguage() {
    language = Preferences::Text(languageKey, PhoneLanguage());
    OnLanguageChosen.Raise(language);
}

void GeneralData::OnMatchEnd() {
    // Asks for the room before the calls below remove its data.
    if (!ZezedaRiravPlayed() && dataService.Room().SceneType == SceneType::ZezedaRirav) {
        SetZezedaRiravPlayed(true);
    }
    RoomData::RemoveGameData();
    RoomData::RemoveRoomData();
}
