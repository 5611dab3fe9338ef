/*
 * Reads a log file, packed first if it is too large, and posts it as a form to the address from
 * the settings. Checking, packing and reading are done before SendFileToChatWebhook returns. Only
 * the posting goes on by itself, in a routine that owns its address and form and logs either
 * ending.
 */
#include "game/diagnostics/logs/ChatWebhook.h"

#include "engine/net/Http.h"
#include "engine/store/Files.h"
#include "engine/text/Bytes.h"
#include "game/basics/LogProvider.h"
#include "game/diagnostics/logs/ChatSettings.h"

#include <utility>
#include <vector>

namespace fs = std::filesystem;

namespace {

const EngineLog& logger = LogProvider::GetLogger("ChatWebhook");

constexpr HttpLimits limits{.seconds = 60};

Routine Post(std::string address, std::vector<FormPart> form) {
    const HttpReply reply = co_await Http::PostForm(address, std::move(form), {}, limits);
    if (reply.IsOk()) {
        logger.Info("The logs were sent through the webhook");
    } else {
        logger.Error("The logs were not sent through the webhook: {}",
                     ChatSettings::HideAddress(fmt::format("{} {}", reply.error, reply.text), address));
    }
}

}

void ChatWebhook::SendFileToChatWebhook(fs::path filePath, fs::path fileName, const std::string& comment) {
    const std::string address = ChatSettings::Read().webhookUrl;
    if (address.empty()) {
        logger.Warn("The log is not sent through the webhook: its address is not set");
        return;
    }
    // Path and name change together, so that the name sent fits the bytes: "log_07-03-2025.txt"
    // becomes "log_07-03-2025.gz".
    if (CheckLogFileSize(filePath)) {
        filePath.replace_extension(CompressExtension);
        fileName.replace_extension(CompressExtension);
    }
    const std::optional<std::string> content = Files::Read(filePath);
    if (!content) {
        logger.Error("{} cannot be read", filePath.string());
        return;
    }
    std::vector<FormPart> form = {{"file", *content, fileName.string()}};
    if (!comment.empty()) form.push_back({"content", comment});
    Routines::StartFree(Post(address, std::move(form)));
}

bool ChatWebhook::CheckLogFileSize(const fs::path& filePath) {
    std::error_code error;
    const std::uintmax_t size = fs::file_size(filePath, error);
    // On an error file_size returns the largest number there is, which would pass for too large,
    // so the error is asked about first. A file of exactly 7,340,032 bytes still goes unpacked.
    if (error || size <= ChatWebhookFileSizeLimit) return false;
    const std::optional<std::string> content = Files::Read(filePath);
    // If reading or writing fails, the answer is false and the caller goes on with the unpacked
    // file.
    return content &&
           Files::Write(fs::path(filePath).replace_extension(CompressExtension), Bytes::Gzip(*content));
}
