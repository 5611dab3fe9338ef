/*
 * Uploads a text as a file to the chat service, in three requests that build on each other. The
 * first asks for an upload URL and a file id, the second posts the content to that URL, and the
 * third uses the id to publish the file in a channel. Each step throws when it fails, which skips
 * the steps after it. SendContentAsync catches that, logs it and turns it into false.
 */
#include "game/diagnostics/logs/ChatServiceFilesUpload.h"

#include "engine/net/Http.h"
#include "engine/text/Json.h"
#include "game/basics/LogProvider.h"
#include "game/diagnostics/logs/ChatSettings.h"

#include <fmt/ranges.h>
#include <stdexcept>

namespace {

const EngineLog& logger = LogProvider::GetLogger("ChatServiceFilesUpload");

constexpr std::string_view GetUploadUrlEndpoint = "/api/files.getUploadURLExternal";
constexpr std::string_view CompleteUploadEndpoint = "/api/files.completeUploadExternal";
constexpr HttpLimits limits{.seconds = 60};
constexpr const char* nameWithout = "log.txt"; // of a file without a title

// The paths start with a slash, so the address in the settings must not end with one.
std::string Endpoint(std::string_view path) {
    return ChatSettings::Read().address.append(path);
}

std::string Failure(std::string_view what, const HttpReply& reply) {
    return fmt::format("Failed to {}. Error: {}, Response: {}", what, reply.error, reply.text);
}

// For replies that arrived well as HTTP but say in their JSON that the service refused. Failure
// describes the requests that did not get that far.
[[noreturn]] void ThrowRefusal(const std::string& error) {
    throw std::runtime_error("Chat service API returned error: " + error);
}

}

// The names are the keys in the JSON of the service, so they have to stay as they are, whatever
// the members are called.
void ChatServiceFilesUpload::GetUploadUrlResponse::Fields(FieldList& f) {
    f("ok", ok);
    f("upload_url", upload_url);
    f("file_id", file_id);
    f("error", error);
}
void ChatServiceFilesUpload::CompleteUploadResponse::Fields(FieldList& f) {
    f("ok", ok);
    f("error", error);
}
void ChatServiceFilesUpload::FileEntry::Fields(FieldList& f) {
    f("id", id);
    f("title", title);
}
void ChatServiceFilesUpload::CompleteUploadRequest::Fields(FieldList& f) {
    f("files", files);
    f("channel_id", channel_id);
    f("initial_comment", initial_comment);
}

// The arguments are taken by value because the routine is suspended at each request, and
// references could outlive what the caller passed.
RoutineOf<bool> ChatServiceFilesUpload::SendContentAsync(std::string token, Title title, std::string content,
                                                         std::string comment,
                                                         std::vector<std::string> channels) {
    logger.Info("Starting file upload process. Title: {}", title.value_or(""));
    try {
        // The length announced here has to be that of the content sent in the next step, in bytes
        // and not in characters.
        const Place place = co_await GetUploadUrlAsync(token, title, content.size());
        co_await UploadContentAsync(place.uploadUrl, content);
        co_await CompleteUploadAsync(token, place.fileId, title, comment, channels);
    } catch (const std::exception& error) {
        // The message may quote the address or the token, so both are masked first. That is why a
        // new error is logged and not the one that was caught.
        const std::string failure = ChatSettings::HideAddress(error.what(), ChatSettings::Read().address);
        logger.Error("Error during file upload", std::runtime_error(ChatSettings::Hide(failure, token)));
        co_return false;
    }
    logger.Info("File upload process completed successfully!");
    co_return true;
}

RoutineOf<ChatServiceFilesUpload::Place>
ChatServiceFilesUpload::GetUploadUrlAsync(std::string token, Title filename, std::size_t length) {
    logger.Info("GetUploadUrl: Requesting upload URL. Filename: {}, Length: {}", filename.value_or(""),
                length);
    std::string file = filename.value_or(nameWithout);
    // A title "match" becomes "match.txt", and no title at all gives "log.txt", which has its
    // ending already.
    if (filename && !file.empty()) file += ".txt";
    const HttpReply reply = co_await Http::PostForm(Endpoint(GetUploadUrlEndpoint),
                                                    {{"filename", file}, {"length", std::to_string(length)}},
                                                    {{"Authorization", "Bearer " + token}}, limits);
    if (!reply.IsOk()) throw std::runtime_error(Failure("get upload URL", reply));

    logger.Info("GetUploadUrl: Response: {}", ChatSettings::Hide(reply.text, token));
    GetUploadUrlResponse response;
    Json::Read(reply.text, response);
    if (!response.ok) ThrowRefusal(response.error);
    // Both are needed later, the URL for the content and the id for the last step, so a reply
    // without either ends here.
    if (response.upload_url.empty() || response.file_id.empty())
        throw std::runtime_error("Upload URL or File ID is missing in response");
    co_return Place{response.upload_url, response.file_id};
}

Routine ChatServiceFilesUpload::UploadContentAsync(std::string uploadUrl, std::string content) {
    logger.Info("UploadContent: Uploading content to URL. Size: {} bytes", content.size());
    // Goes without the token, unlike the other two requests: the URL from the first step is all
    // that this one needs.
    const HttpReply reply = co_await Http::Post(uploadUrl, content, {{"Content-Type", "text/plain"}}, limits);
    if (!reply.IsOk()) {
        // The upload URL is masked here, because SendContentAsync only knows the address from the
        // settings and would let this one through.
        const std::string failure = ChatSettings::HideAddress(Failure("upload content", reply), uploadUrl);
        logger.Error("UploadContent: {}", failure);
        throw std::runtime_error(failure);
    }
    logger.Info("UploadContent: Upload successful. Response code: {}", reply.status);
}

Routine ChatServiceFilesUpload::CompleteUploadAsync(std::string token, std::string fileId, Title title,
                                                    std::string comment, std::vector<std::string> channels) {
    logger.Info("CompleteUpload: Completing upload. File ID: {}, Channels: {}", fileId,
                fmt::format("{}", fmt::join(channels, ", ")));
    // The title goes in without an ending, so "match" stays "match" here. The request has room for
    // one channel and takes the first, or an empty text if there is none.
    const std::string request =
        Json::Write(CompleteUploadRequest{.files = {FileEntry{fileId, title.value_or(nameWithout)}},
                                          .channel_id = channels.empty() ? "" : channels.front(),
                                          .initial_comment = comment});
    logger.Info("CompleteUpload: Request JSON: {}", request);
    const HttpReply reply = co_await Http::Post(
        Endpoint(CompleteUploadEndpoint), request,
        {{"Content-Type", "application/json"}, {"Authorization", "Bearer " + token}}, limits);
    if (!reply.IsOk()) throw std::runtime_error(Failure("complete upload", reply));

    logger.Info("CompleteUpload: Response: {}", ChatSettings::Hide(reply.text, token));
    CompleteUploadResponse response;
    Json::Read(reply.text, response);
    if (!response.ok) ThrowRefusal(response.error);
    logger.Info("CompleteUpload: Upload completed successfully!");
}
