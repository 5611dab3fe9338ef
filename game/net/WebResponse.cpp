/*
 * Judges a reply by the code within its text, and logs one that cannot be read.
 */
#include "game/net/WebResponse.h"

#include "game/basics/LogProvider.h"
#include "game/net/messages/NetworkCodes.h"

bool WebResponse::IsAccepted() const {
    // A missing code must not count as 0, which means yes.
    constexpr int noCode = -1;
    return IsOk() && Json::Parse(text)["code"].Whole(noCode) == NetworkCodes::accepted;
}

bool WebResponse::Refuse() const {
    LogProvider::GetLogger("NetworkService").Warn("The server's reply makes no sense: {}", text);
    return false;
}
