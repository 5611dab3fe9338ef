#pragma once
#include "engine/net/Headers.h"
#include "engine/scene/AsyncResult.h"

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

// Asks a server something over HTTP. The answer comes in the first step of a later frame.
//
//     Routine Login::AskSettings() {
//         const HttpReply reply = co_await Http::Get(server + "/init");
//         if (reply.IsOk()) Read(reply.text);
//     }
//
// Or without a routine, with a handler that takes a const HttpResult&:
//
//     Http::Post(server, json, {{"Content-Type", "application/json"}}).OnEnd().Add(this, &Login::Answered);
//
// Whoever does not want the answer any more cancels the result.

struct HttpReply {
    int status = 0; // 0 if no answer came
    std::string text;
    Headers headers;
    std::string error = "cancelled"; // why it failed, a status such as 404 included; empty if it did not

    bool IsOk() const { return error.empty(); }
};

using HttpResult = AsyncResult<HttpReply>;

// A field of a form, or a file if it has a file name.
struct FormPart {
    std::string name;
    std::string content;
    std::string fileName = {};
};

// An answer that takes longer or is larger is a failed one.
struct HttpLimits {
    double seconds = 10;         // of real time, from the call to the last byte
    std::size_t bytes = 4 << 20; // of its text, unpacked
};

namespace Http {

HttpResult Get(std::string url, Headers headers = {}, HttpLimits limits = {});
// For large files. The progress is told from 0 to 1 as they come, if their size is known.
HttpResult Download(std::string url, HttpLimits limits, std::function<void(float)> onProgress);
HttpResult Post(std::string url, std::string body, Headers headers = {}, HttpLimits limits = {});
HttpResult PostForm(std::string url, std::vector<FormPart> form, Headers headers = {},
                    HttpLimits limits = {});

}
