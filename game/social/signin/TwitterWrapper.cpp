/*
 * Shares by opening a link to a tweet form, which needs no sign-in here. Text and url are encoded
 * separately, so that a character such as & within them does not split the query.
 */
#include "game/social/signin/TwitterWrapper.h"

#include "engine/net/Url.h"
#include "engine/services/IPhone.h"
#include "game/services/Services.h"

namespace {

constexpr std::string_view address = "https://twitter.com/intent/tweet";
constexpr std::string_view language = "en";

}

void TwitterWrapper::Share(const std::string& text, const std::string& url) {
    Services::Get<IPhone>()->OpenLink(
        fmt::format("{}?text={}&lang={}&url={}", address, Url::Encode(text), language, Url::Encode(url)));
}
