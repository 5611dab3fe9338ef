#pragma once
#include "engine/scene/Callback.h"
#include "engine/text/Json.h"

#include <cstdint>
#include <string>
#include <string_view>

enum class WebResponseResult : std::uint8_t { OK, Timeout, Error, NoLine };

// The server's answer to a request, or why there is none. Without one nobody knows whether the server has
// done what it was asked: that is neither a yes nor a no.
struct WebResponse {
    std::string text; // as it came
    WebResponseResult result = WebResponseResult::OK;
    std::string error;

    static WebResponse Ok(std::string_view text) { return {.text = std::string(text)}; }
    static WebResponse Error(std::string_view error) {
        return {.result = WebResponseResult::Error, .error = std::string(error)};
    }
    static WebResponse Timeout() { return {.result = WebResponseResult::Timeout}; }
    static WebResponse NoLine() { return {.result = WebResponseResult::NoLine}; }

    bool IsOk() const { return result == WebResponseResult::OK; }
    // Yes, the server has done what it was asked: its code is 0.
    bool IsAccepted() const;
    // Neither yes nor no: the line broke or was not there, or the server took too long.
    bool IsUnanswered() const {
        return result == WebResponseResult::Timeout || result == WebResponseResult::NoLine;
    }
    // Takes over what it says. False if there is nothing, or nothing that makes sense.
    template<class Record>
    bool Read(Record& record) const {
        return IsOk() && (Json::Parse(text).ToStrictly(record) || Refuse());
    }

private:
    bool Refuse() const;
};

// Hears once how a request has ended, in any case: with the server's answer, or without one if the line
// breaks or is not there, or after ten seconds. Never within the call, and not before all know what has
// become of the line: whoever wants to can ask again at once.
using ResponseAction = Callback<const WebResponse&>;

// How a request is sent, where it is not like all others.
struct SendOptions {
    std::string token = {};    // instead of the one that the player signed in with
    bool highPriority = false; // before all that waits to be sent
    bool needResponse = true;  // the server replies
    bool isUnique = false;     // one of this name that waits to be sent does for both
    Callback<> onSend = {};    // when it leaves
    ResponseAction late = {};  // hears an answer that comes after the ten seconds all the same
};
