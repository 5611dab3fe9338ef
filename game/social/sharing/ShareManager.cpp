/*
 * Turns an event into a subject, a text and a link, and hands them to the sharing service. The
 * overload for an event picks and translates the words, then goes through the other one.
 */
#include "game/social/sharing/ShareManager.h"

#include "engine/services/ISharing.h"
#include "game/services/Services.h"
#include "game/social/online/OnlineServices.h"
#include "game/social/sharing/ShareData.h"
#include "game/ui/texts/LocalizationService.h"

void ShareManager::Share(const std::string& subject, const std::string& text, const std::string& url,
                         const std::filesystem::path& imagePath) {
    // The link ends the text, on a line of its own.
    Services::Get<ISharing>()->Share({.subject = subject, .text = text + "\n" + url, .picture = imagePath});
}

void ShareManager::Share(ShareEvent event) {
    static const ShareElement invitation{ShareEvent::Invite, "app_name",
                                         "menu_action_friends_invite_message"};
    // Neither a missing ShareData nor an event without words stops the sharing: the invitation
    // steps in, while the link is still made for the event asked for.
    const ShareElement* found = ShareData::I ? ShareData::I->GetShareData(event) : nullptr;
    const ShareElement& words = found ? *found : invitation;
    const LocalizationService& texts = *LocalizationService::I;
    Share(texts.GetString(words.title), texts.GetString(words.description),
          OnlineServices::Instance->GetShareLink(event));
}
