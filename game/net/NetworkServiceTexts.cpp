/*
 * Downloads the texts that replace the built-in ones for a language and this app version, and
 * tells the caller whether the reply is a patch or an error of the server's.
 */
#include "engine/App.h"
#include "engine/net/Http.h"
#include "game/basics/LogProvider.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"

namespace {

// An error of the server's comes as a text too, with its code. Whether all else can be read is seen by
// whoever reads it.
bool IsPatch(const std::string& text) {
    // The quick search saves parsing a whole patch that has no such word.
    if (text.find("\"code\"") == text.npos) return true;
    const Json code = Json::Parse(text)["code"];
    return code.IsMissing() || (code.IsNumber() && code.Fraction() == 0);
}

}

void NetworkService::GetLocalizationPatch(std::string_view languageCode,
                                          const Callback<bool, const std::string&>& callback) {
    // The routine outlives this call, so it gets its own copy of the language code; a view could
    // dangle by then.
    Start(DownloadPatch(std::string(languageCode), callback));
}

Routine NetworkService::DownloadPatch(std::string languageCode, Callback<bool, const std::string&> callback) {
    const std::string url = fmt::format("{}localization/{}/localization_patch_{}.json",
                                        settingsDataMock->AssetsUrl(), App::Version(), languageCode);
    log.Info("{}", url);
    const HttpReply reply = co_await Http::Get(url, {{"content-type", "application/json"}});
    // The callback is not called after a failed download.
    if (!reply.IsOk()) {
        log.Info("No patch: {}", reply.error);
        co_return;
    }
    const bool isUsable = IsPatch(reply.text);
    log.Info("success [{}], json [{}]", isUsable ? "True" : "False", reply.text);
    callback(isUsable, reply.text);
}
