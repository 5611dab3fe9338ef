/*
 * Sends GET and POST requests through one routine and returns the text of the reply. Failures are
 * logged and give an empty text, which callers cannot tell from an empty reply.
 */
#include "game/net/http/HttpService.h"

#include "engine/services/IPhone.h"
#include "engine/text/Log.h"
#include "game/services/Services.h"

RoutineOf<std::string> HttpService::Get(std::string url) {
    return Request(std::move(url), {});
}

RoutineOf<std::string> HttpService::Post(std::string url, std::vector<FormPart> sections) {
    return Request(std::move(url), std::move(sections));
}

// The parameters are values because the routine still needs them after it has been suspended.
RoutineOf<std::string> HttpService::Request(std::string url, std::vector<FormPart> sections) {
    if (!Services::Get<IPhone>()->IsNetworkReachable()) {
        Log::Info("Internet doesn't reachable");
        co_return "";
    }
    co_await EndOfFrame();
    Log::Info("[http] CLIENT : {}", url);
    // The sections decide the method, so a Post without any goes out as a GET.
    const HttpReply reply = co_await (sections.empty() ? Http::Get(url) : Http::PostForm(url, sections));
    if (!reply.IsOk()) {
        Log::Info("Request {} with error - {}", url, reply.error);
        co_return "";
    }
    Log::Info("[http] SERVER : {}", reply.text);
    co_return reply.text;
}
