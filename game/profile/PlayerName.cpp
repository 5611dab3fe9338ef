/*
 * Shows the player's name in a text field, sends an edited one to the server and fits the field to
 * the text. Leaving the field leads to UpdatePlayerName, and AwaitChange then waits for the reply.
 * An accepted name returns as a profile update through TakePlayer, while a blank or refused one is
 * replaced by the stored name in Show. LateFrame does the fitting, apart from all this.
 */
#include "game/profile/PlayerName.h"

#include "engine/text/Letters.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "game/basics/StringExtensions.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/social/signin/GuestWrapper.h"
#include "game/social/signin/SocialManager.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

namespace {

constexpr float smallestScale = 0.67f; // of the letters

// With blanks that are typed behind it.
float WidthOf(Text& label) {
    return std::max(label.ContentWidth(), label.CaretPlace(label.text.size()).min.x);
}

void Shorten(Text& label, float room) {
    // The beginning never holds the dots, so each round takes a letter off the name and not the
    // dots of the round before. If nothing fits, the dots alone remain.
    for (std::string beginning = label.text; !beginning.empty() && WidthOf(label) > room;) {
        beginning.resize(Letters::Before(beginning, beginning.size()));
        label.text = beginning + "…";
    }
}

}

void PlayerName::Fields(FieldList& f) {
    f("inputField", inputField);
    f("changeImage", changeImage);
    f("offset", offset);
    f("longest", longest);
}

std::string PlayerName::FullName() const {
    const PlayerData& player = dataService->Player();
    return PlayerData::FullName(player.firstName, player.lastName);
}

bool PlayerName::AbleChangeName() const {
    // Any other value in the remote config, an empty one included, leaves the name fixed and hides
    // the pencil.
    return dataService->RemoteConfig().AbleChangeName == "a";
}

void PlayerName::Activate(bool activate) {
    changeImage->SetActive(activate && AbleChangeName());
}

void PlayerName::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    inputField->OnLeft.Add(this, &PlayerName::UpdatePlayerName);
}

void PlayerName::Enabled() {
    dataService->Player().OnUpdated.AddForNow(this, &PlayerName::TakePlayer);
    inputField->isInteractable = AbleChangeName();
    Activate(true);
    Show();
}

void PlayerName::TakePlayer(const PlayerData&) {
    // An update that arrives while he types must not replace his text.
    if (!inputField->IsTyping()) Show();
    const Ref<GuestWrapper> guest = SocialManager::instance->GetWrapper<GuestWrapper>();
    if (guest) guest->SaveName();
}

void PlayerName::Show() {
    inputField->SetValue(FullName());
}

void PlayerName::UpdatePlayerName(const std::string& playerName) {
    // Leaving the field without a change sends nothing.
    if (playerName == FullName()) return;
    // Trimming serves only this test: a name that passes is sent with its blanks as typed.
    if (StringExtensions::Trim(playerName).empty()) return Show();
    SoundManager::PlayOneShot(SoundEffectType::AvatarChanged);
    const AsyncResult<bool> isAccepted;
    // The reply reaches AwaitChange through isAccepted, of which the callback and the routine each
    // hold a copy.
    const auto take = [=](const WebResponse& reply) { isAccepted.Complete(reply.IsAccepted()); };
    networkService->ChangeUserName(playerName, {this, take});
    Start(AwaitChange(isAccepted)); // but not if he has left the window with it
}

// What the server has taken over comes with the profile.
Routine PlayerName::AwaitChange(AsyncResult<bool> isAccepted) {
    // The cover lasts as long as the routine, so it stays up until the reply is there.
    const LoadingCover cover;
    if (!co_await isAccepted) Show();
}

// The field is as wide as the name, so that both stand in the middle. A long name becomes smaller, and one
// that is still too long ends with dots, but not while it is typed.
void PlayerName::LateFrame() {
    Text& label = *inputField->label;
    const float room = longest - offset;
    // Widths are measured before scaling, so the limit is the room divided by the smallest scale.
    // With 360 of room, letters up to about 537 wide can still be shrunk to fit.
    if (!inputField->IsTyping()) Shorten(label, room / smallestScale);
    const float width = WidthOf(label);
    const bool isSmaller = width > room && !inputField->IsTyping();
    // With 360 of room, a width of 450 gives 0.8. While he types the letters keep their full size,
    // and only the field's width is limited.
    const float scale = isSmaller ? std::max(room / width, smallestScale) : 1;
    if (label.Object().Scale().x != scale) label.Object().SetScale(scale);

    SceneObject& field = inputField->Object();
    const float wanted = std::min(width * scale + offset, longest);
    if (field.Size().x != wanted) field.SetSize({wanted, field.Size().y});
}
