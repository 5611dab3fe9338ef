/*
 * Keeps one shared set of token, user id and user key for all networks, and beside it a mark for
 * each network under a key of its own. By default the mark alone makes a wrapper active:
 * SaveInternal does not set it, and DeleteInternal does not remove it.
 */
#include "game/social/SocialWrapperBase.h"

#include "engine/scene/Errors.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "engine/text/Log.h"

namespace {

constexpr std::string_view tokenKey = "token";
constexpr std::string_view userIdKey = "userId";
constexpr std::string_view userKeyKey = "userKey";

}

std::string SocialWrapperBase::GetToken() {
    return Secrets::Text(tokenKey);
}

std::string SocialWrapperBase::GetUserId() {
    return Preferences::Text(userIdKey);
}

std::string SocialWrapperBase::GetUserKey() {
    return Secrets::Text(userKeyKey);
}

void SocialWrapperBase::SaveInternal(std::string_view userKey, std::string_view userId,
                                     std::string_view token) {
    Secrets::SetText(userKeyKey, userKey);
    Preferences::SetText(userIdKey, userId);
    Secrets::SetText(tokenKey, token);
}

void SocialWrapperBase::DeleteInternal() {
    Preferences::Remove(userIdKey);
    Secrets::Remove(userKeyKey);
    Secrets::Remove(tokenKey);
}

bool SocialWrapperBase::IsActive() const {
    return Preferences::Has(UserIdKey());
}

void SocialWrapperBase::Auth(const Callback<>& after) {
    after();
}

void SocialWrapperBase::DeleteData() {
    Log::Info("Deleting data of {}", Errors::TypeName(typeid(*this)));
    Preferences::Remove(UserIdKey());
}

void SocialWrapperBase::SetUserIdKey() {
    // IsActive asks only whether the key exists, not for its text.
    Preferences::SetText(UserIdKey(), "ok");
}

std::string SocialWrapperBase::UserIdKey() const {
    // With the id "fb" this gives "fb_userId", apart from the shared "userId".
    return std::string(NetworkId()) + "_userId";
}
