/*
 * Works out which event to share only when the button is pressed, then passes it to ShareLink,
 * which a subclass may replace. Two events stand for a question: EndGame is answered from the
 * match, UnlockedRing from the ring last won. Any other goes on as it was set.
 */
#include "game/social/sharing/UIShareButton.h"

#include "engine/scene/EnumNames.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/social/online/OnlineServices.h"
#include "game/social/sharing/ShareData.h"
#include "game/social/signin/SocialManager.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"

namespace {

// What the match on the screen has brought.
ShareEvent EndOfMatch() {
    // Outside a victory, or without a table, it cannot be told who won, so the event stays the
    // neutral EndGame.
    if (Situation::PresentState() != GameState::Victory || !OpenTable::Present()) return ShareEvent::EndGame;
    // The Victory state does not say whose victory it is, so the table is asked.
    if (!OpenTable::Present()->HasPlayerWon()) return ShareEvent::LoseGame;
    const bool isOnline = Services::Get<IDataService>()->Match().IsNetworkGame;
    return isOnline ? ShareEvent::WinOnlineGame : ShareEvent::BeatRobot;
}

}

void UIShareButton::Fields(FieldList& f) {
    f("shareEvent", shareEvent);
    f.Action("Press", &UIShareButton::Press);
}

void UIShareButton::Press() {
    // A new level may be shared while the next match already begins.
    if (!Services::Get<IDataService>()->Match().HasSeat())
        Services::Get<NetworkService>()->DisposeGameSocket();
    switch (shareEvent) {
    case ShareEvent::EndGame: return ShareLink(EndOfMatch());
    case ShareEvent::UnlockedRing: return ShareLink(ShareData::GetShareRingData());
    default: return ShareLink(shareEvent);
    }
}

void UIShareButton::ShareLink(ShareEvent event) {
    const std::string link = OnlineServices::Instance->GetShareLink(event);
    // The event's name goes along as the text, and the network is fixed here.
    SocialManager::instance->Share(std::string(EnumNames<ShareEvent>::Of(event)), link, "fb");
}
