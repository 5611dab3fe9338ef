/*
 * Listens to the sign-in events of SocialWrapperBase and writes each stage over the last one in
 * the Text on the same object.
 */
#include "game/shelf/diagnostics/scene/UISocialAuthDebug.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"

void UISocialAuthDebug::Created() {
    SocialWrapperBase::OnBeforeAuth.Add(this, &UISocialAuthDebug::OnBeforeAuth);
    SocialWrapperBase::OnAuth.Add(this, &UISocialAuthDebug::OnAuth);
}

void UISocialAuthDebug::OnAuth(bool success) {
    if (!success) return Show("Failed");
    // The result reads like "Success: 42(Ann)", with the user id first and the first name from the
    // player data in brackets.
    Show(fmt::format("Success: {}({})", SocialWrapperBase::GetUserId(),
                     Services::Get<IDataService>()->Player().firstName));
}

void UISocialAuthDebug::Show(const std::string& text) {
    // The object must have a Text, as the result is used unchecked.
    Object().Get<Text>()->text = text;
}
