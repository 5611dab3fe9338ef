#pragma once
#include "engine/scene/Callback.h"
#include "engine/text/Json.h"

#include <cstdint>
#include <string>
#include <string_view>

enum class WebResponseResult : std::uint8_t { OK, Timeout, Error };

// The server's reply to a request, or why there will be none.
struct WebResponse {
    std::string text; // as it came
    WebResponseResult result = WebResponseResult::OK;
    std::string error;

    static WebResponse Ok(std::string_view text) { return {.text = std::string(text)}; }
    static WebResponse Error(std::string_view error) {
        return {.result = WebResponseResult::Error, .error = std::string(error)};
    }
    static WebResponse Timeout() { return {.result = WebResponseResult::Timeout}; }

    bool IsOk() const { return result == WebResponseResult::OK; }
    // Whether the server has done what it was asked: its code is 0.
    bool IsAccepted() const;
    // Takes over what it says. False if there is nothing, or nothing that makes sense.
    template<class Record>
    bool Read(Record& record) const {
        return IsOk() && (Json::Parse(text).ToStrictly(record) || Refuse());
    }

private:
    bool Refuse() const;
};

// Hears the reply to a request. Never called if the connection breaks first.
using ResponseAction = Callback<const WebResponse&>;

// How a request is sent, where it is not like all others.
struct SendOptions {
    std::string token = {};    // instead of the one that the player signed in with
    bool highPriority = false; // before all that waits to be sent
    bool needResponse = true;  // the server replies
    bool isUnique = false;     // one of this name that waits to be sent does for both
    Callback<> onSend = {};    // when it leaves
};
