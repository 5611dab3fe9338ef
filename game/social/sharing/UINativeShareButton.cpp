/*
 * Shares an event through the sharing service, with its own words or else the invitation's, and
 * with its link.
 */
#include "game/social/sharing/UINativeShareButton.h"

#include "game/social/online/OnlineServices.h"
#include "game/social/sharing/ShareData.h"
#include "game/social/sharing/ShareManager.h"
#include "game/ui/texts/LocalizationService.h"

// What has no words of its own is an invitation.
void UINativeShareButton::ShareLink(ShareEvent event) {
    static const ShareElement invitation{ShareEvent::Invite, "app_name",
                                         "menu_action_friends_invite_message"};
    // Without a ShareData, or without an entry for the event, this is null and the invitation's
    // keys are used.
    const ShareElement* found = ShareData::I ? ShareData::I->GetShareData(event) : nullptr;
    const ShareElement& words = found ? *found : invitation;
    const LocalizationService& texts = *LocalizationService::I;
    // Title and description are keys, so they are turned into texts before they are handed on.
    ShareManager::Share(texts.GetString(words.title), texts.GetString(words.description),
                        OnlineServices::Instance->GetShareLink(event));
}
