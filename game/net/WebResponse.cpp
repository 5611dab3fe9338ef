#include "game/net/WebResponse.h"

#include "engine/text/Json.h"
#include "game/net/NetworkCodes.h"

bool WebResponse::IsAccepted() const {
    constexpr int noCode = -1;
    return IsOk() && Json::Parse(text)["code"].Whole(noCode) == NetworkCodes::accepted;
}
