/*
 * Looks up the game's name as the subject and the invitation as the text at each press, and hands
 * both to the sharing service.
 */
#include "game/social/UIShareButton.h"

#include "engine/services/ISharing.h"
#include "game/core/Services.h"
#include "game/ui/texts/LocalizationService.h"

void UIShareButton::Press() {
    const LocalizationService& texts = *LocalizationService::I;
    Services::Get<ISharing>()->Share({.subject = texts.GetString("app_name"),
                                      .text = texts.GetString("menu_action_friends_invite_message")});
}

void UIShareButton::Fields(FieldList& f) {
    f("shareEvent", shareEvent);
    f.Action("Press", &UIShareButton::Press);
}
