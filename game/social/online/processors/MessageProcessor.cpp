/*
 * Shows the team's notes when the player is free. A note without an action lives in its own
 * routine and ends with it. One with an action is stored in the prefs first, and OfferKept shows
 * the front one again and again until Forget or ForgetAll takes it out.
 */
#include "game/social/online/processors/MessageProcessor.h"

#include "game/basics/PlayerPrefsUtility.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

namespace {

constexpr std::string_view keptNotes = "notesToTake";

// Polled by the waiting routines, so it must bear a missing network service or dialog manager, and
// simply says no.
bool IsPlayerFree() {
    const GameState state = Situation::PresentState();
    if (Situation::LostConnectionMain()) return false;
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    return (state == GameState::MainMenu || state == GameState::TournamentsLobby) && network &&
           network->IsSignInComplete() && dialogs && !dialogs->CheckOpenDialogsExists();
}

}

bool MessageProcessor::IsApplicable(const INotification& notification) const {
    // The action is not required here; Take uses it to tell the two kinds of note apart.
    return notification.Has(titleKey) && notification.Has(bodyKey) && notification.Has(buttonKey);
}

void MessageProcessor::Take(const Message& message) {
    if (message.action.empty()) {
        Start(ShowMessage(message));
        return;
    }
    std::vector<Message> notes = Kept();
    notes.push_back(message);
    Keep(notes);
    // If OfferKept is already running it needs no new start, as it reads the stored list afresh in
    // each round.
    Resume();
}

Routine MessageProcessor::ShowMessage(Message message) {
    co_await Until(&IsPlayerFree);
    DialogManager::Instance->ShowNotificationMessageDialog(message.title, message.body, message.button,
                                                           Callback<>());
}

// --- Those that bring something

std::vector<MessageProcessor::Message> MessageProcessor::Kept() {
    std::vector<Message> notes;
    PlayerPrefsUtility::GetObjectFromJsonString(keptNotes, notes);
    return notes;
}

void MessageProcessor::Keep(const std::vector<Message>& notes) {
    PlayerPrefsUtility::SetObjectToJsonString(keptNotes, notes);
}

void MessageProcessor::Forget(std::string_view action) {
    std::vector<Message> notes = Kept();
    std::erase_if(notes, [=](const Message& note) { return note.action == action; });
    Keep(notes);
}

void MessageProcessor::Resume() {
    // One routine at a time, or two would show the same front note.
    if (!offering && !Kept().empty()) offering = Start(OfferKept());
}

Routine MessageProcessor::OfferKept() {
    // The frame's wait comes between rounds, not before the first. After it, an open dialog holds
    // the loop at IsPlayerFree.
    for (;; co_await NextFrame()) {
        co_await Until(&IsPlayerFree);
        // Asked after the wait, which includes the sign-in. It clears all stored notes, whatever
        // their action.
        if (Services::Get<IDataService>()->User().isGotApologizesTokens2022) ForgetAll();
        const std::vector<Message> notes = Kept();
        if (notes.empty()) co_return;
        const auto& [title, body, button, action] = notes.front();
        DialogManager::Instance->ShowNotificationMessageDialog(title, body, button, action);
    }
}
