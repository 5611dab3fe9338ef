/*
 * Runs HTTP requests side by side on one curl multi handle, a step at a time. The functions of
 * Http fill a Request; Send wraps it in a Transfer, returns its result at once and has it started
 * in the next frame. Transfers keeps those under way: Move lets curl work, which calls HearHeader
 * and HearText to gather the reply, and KeepTime ends what has run out of time. A transfer that
 * was started ends in Finish, which completes the result with the reply or an error.
 */
#include "engine/net/Http.h"

#include "engine/net/Certificates.h"
#include "engine/net/Traffic.h"
#include "engine/net/Url.h"
#include "engine/net/Wire.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"

#include <algorithm>
#include <array>
#include <curl/curl.h>
#include <fmt/format.h>
#include <memory>
#include <optional>
#include <string_view>
#include <utility>

namespace {

// A long, as curl reads one for this option. One redirection more ends the transfer with an error.
constexpr long mostRedirects = 10;
constexpr int firstErrorStatus = 400;

struct Free {
    void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    void operator()(curl_slist* lines) const { curl_slist_free_all(lines); }
    void operator()(curl_mime* form) const { curl_mime_free(form); }
};

struct Request {
    std::string url;
    Headers headers;
    HttpLimits limits;
    // Even an empty body makes the request a POST; with neither body nor form it is a GET.
    std::optional<std::string> body = {};
    std::vector<FormPart> form = {};
    std::function<void(float)> onProgress = {};
};

// A request under way, and what has come back so far.
class Transfer {
public:
    // The time runs from here, so the wait for the next frame counts too. It is this->request
    // because the parameter has been moved from.
    explicit Transfer(Request request)
        : request(std::move(request)),
          end(Clock::RealTime() + this->request.limits.seconds) {}

    // Throws if the address is none.
    void Prepare();
    void Finish(const std::string& error);

    CURL* Handle() const { return handle.get(); }
    std::string Explain(CURLcode outcome) const;

    const Request request;
    const double end;
    const HttpResult result;
    bool isOutside = false;

private:
    // curl_easy_setopt is variadic and converts nothing, so the value must have the very type that
    // the option reads: hence 1L and the casts to long and curl_off_t.
    template<class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(handle.get(), option, value);
    }
    void SetBody();
    void TellProgress() const;
    // The append returns the head of the same list, so the pointer is released first; otherwise
    // reset would free the list it has just been given.
    void AddHeader(const std::string& line) { lines.reset(curl_slist_append(lines.release(), line.c_str())); }

    static std::size_t HearText(const char* bytes, std::size_t size, std::size_t count, Transfer* self);
    static std::size_t HearHeader(const char* bytes, std::size_t size, std::size_t count, Transfer* self);

    // Members are destroyed in reverse order, so the handle is cleaned up before the form and the
    // header lines, which curl uses without owning them.
    std::unique_ptr<curl_slist, Free> lines;
    std::unique_ptr<curl_mime, Free> form;
    std::unique_ptr<CURL, Free> handle; // the first to go
    std::array<char, CURL_ERROR_SIZE> errorText{};
    bool isTooLarge = false;
    HttpReply reply;
};

void Transfer::Prepare() {
    // Comes first, so that an address that cannot be parsed throws before there is a handle.
    isOutside = !Entrance::IsOurs(Url::Parse(request.url));
    handle.reset(curl_easy_init());
    Set(CURLOPT_URL, request.url.c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_PROXY, "");
    Set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2)); // or newer
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, mostRedirects);
    Set(CURLOPT_ACCEPT_ENCODING, "");
    // Otherwise curl may use signals for its timeouts, which does not go well with several
    // threads.
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_QUICK_EXIT, 1L); // giving up does not wait for the look-up of a name
    // curl keeps this pointer and the two to this object below, so a Transfer must stay where it
    // is while its handle is in use.
    Set(CURLOPT_ERRORBUFFER, errorText.data());
    Set(CURLOPT_WRITEFUNCTION, &Transfer::HearText);
    Set(CURLOPT_WRITEDATA, this);
    Set(CURLOPT_HEADERFUNCTION, &Transfer::HearHeader);
    Set(CURLOPT_HEADERDATA, this);

    const std::string& trusted = Certificates::Added();
    // curl takes a copy, so a later Trust may change the string while this transfer runs.
    curl_blob authorities{const_cast<char*>(trusted.data()), trusted.size(), CURL_BLOB_COPY};
    if (!trusted.empty()) Set(CURLOPT_CAINFO_BLOB, &authorities);

    // To curl, a name with a colon and nothing behind it means leaving that header out; a name
    // with a semicolon sends it with an empty value.
    for (const auto& [name, value] : request.headers)
        AddHeader(value.empty() ? name + ";" : name + ": " + value);
    SetBody();
    // Only now, since SetBody adds a line too, and curl is given the head of the finished list.
    Set(CURLOPT_HTTPHEADER, lines.get());
}

void Transfer::SetBody() {
    AddHeader("Expect:"); // or a large body would wait a second for the server's leave
    if (request.body) {
        Set(CURLOPT_POST, 1L);
        // With the size given, curl does not look for a closing zero, so the body may hold any
        // bytes.
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
        // curl does not copy these bytes; they stay in the request, which lives as long as the
        // transfer.
        Set(CURLOPT_POSTFIELDS, request.body->data());
    }
    if (request.form.empty()) return;
    form.reset(curl_mime_init(handle.get()));
    for (const FormPart& field : request.form) {
        curl_mimepart* part = curl_mime_addpart(form.get());
        curl_mime_name(part, field.name.c_str());
        // curl copies the content, and the size lets it hold zero bytes.
        curl_mime_data(part, field.content.data(), field.content.size());
        if (!field.fileName.empty()) curl_mime_filename(part, field.fileName.c_str());
    }
    Set(CURLOPT_MIMEPOST, form.get());
}

std::size_t Transfer::HearText(const char* bytes, std::size_t size, std::size_t count, Transfer* self) {
    // Compares with the room left. With a limit of 1000 bytes and 900 present, a piece of 200 is
    // more than 100 and is refused. As only what fits is appended, the difference never falls
    // below zero.
    self->isTooLarge = size * count > self->request.limits.bytes - self->reply.text.size();
    if (self->isTooLarge) return 0; // which ends it
    self->reply.text.append(bytes, size * count);
    self->TellProgress();
    return size * count;
}

void Transfer::TellProgress() const {
    curl_off_t whole = 0, present = 0;
    curl_easy_getinfo(handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &whole);
    curl_easy_getinfo(handle.get(), CURLINFO_SIZE_DOWNLOAD_T, &present);
    // The length is -1 if the server did not tell it, and then no progress is reported. Otherwise
    // 500 of 2000 bytes give 0.25.
    if (!request.onProgress || whole <= 0) return;
    Errors::Guard(request.url,
                  [&] { request.onProgress(static_cast<float>(present) / static_cast<float>(whole)); });
}

// curl calls this once for each header line, with its line end. The status line starts a new
// answer, and the blank line at the end has no colon and is passed over.
std::size_t Transfer::HearHeader(const char* bytes, std::size_t size, std::size_t count, Transfer* self) {
    const std::string_view line(bytes, size * count);
    if (line.starts_with("HTTP/")) {
        self->reply.headers.clear(); // those of a redirection
    } else if (const std::size_t colon = line.find(':'); colon != line.npos) {
        // In "Content-Type: text/html" the colon is at 12, start is 14 and end is 23, which leaves
        // "text/html". If only blanks follow the colon, end falls before start, and the max below
        // makes the length 0.
        const std::size_t start = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
        const std::size_t end = line.find_last_not_of(" \t\r\n") + 1;
        self->reply.headers.push_back({std::string(line.substr(0, colon)),
                                       std::string(line.substr(start, std::max(start, end) - start))});
    }
    return line.size();
}

std::string Transfer::Explain(CURLcode outcome) const {
    if (outcome == CURLE_OK) return {};
    // Asked before curl's own text, which would only speak of a failed write, since HearText
    // refused the bytes.
    if (isTooLarge) return fmt::format("the answer is larger than {} bytes", request.limits.bytes);
    // curl does not fill the buffer for every error; its general text for the code stands in then.
    const std::string text = errorText[0] ? errorText.data() : curl_easy_strerror(outcome);
    const bool isDoubtful = outcome == CURLE_PEER_FAILED_VERIFICATION;
    return isDoubtful ? "the server's certificate is not trusted: " + text : text;
}

// Called once for each transfer, as the reply is moved out: by Start if the address is none, or
// else by End, which has taken it off the list.
void Transfer::Finish(const std::string& error) {
    long status = 0;
    curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &status);
    reply.status = static_cast<int>(status);
    reply.error = error;
    // To curl an answer such as 404 is a success, so the error is set here. Text and headers of
    // the answer stay in the reply.
    if (error.empty() && status >= firstErrorStatus) {
        reply.error = fmt::format("the server answered with status {}", status);
    }
    // Leaves out the query. Without a question mark, find returns npos and the whole address
    // stays.
    const std::string place = request.url.substr(0, request.url.find('?'));
    Errors::Guard(place, [&] { result.Complete(std::move(reply)); });
}

class Transfers final : public Traffic {
public:
    void Start(const std::shared_ptr<Transfer>& transfer) {
        try {
            transfer->Prepare();
        } catch (const std::invalid_argument& error) {
            return transfer->Finish(error.what());
        }
        curl_multi_add_handle(multi, transfer->Handle());
        // The list keeps the transfer alive while curl holds plain pointers to it.
        present.push_back(transfer);
    }

private:
    bool Move() override {
        if (present.empty()) return false;
        int running = 0;
        int ready = 0;
        long due = 0;
        curl_multi_perform(multi, &running);
        const bool hasEnded = TakeEnded();
        // With a timeout of 0 this only asks which sockets are ready and does not hold up the
        // frame.
        curl_multi_wait(multi, nullptr, 0, 0, &ready);
        curl_multi_timeout(multi, &due);
        // True if there is more to do at once. A due of -1 means that curl has no timer running,
        // and does not count.
        return hasEnded || ready > 0 || due == 0;
    }
    bool TakeEnded() {
        int left = 0;
        bool hasEnded = false;
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            // Copied before End, because taking the handle out of the multi handle makes the
            // message invalid.
            const CURLcode outcome = message->data.result;
            // Always finds one: a handle is added to curl and to the list together, and End takes
            // it out of both.
            const auto ended = std::find_if(present.begin(), present.end(), [=](const auto& transfer) {
                return transfer->Handle() == message->easy_handle;
            });
            End(ended, (*ended)->Explain(outcome));
            hasEnded = true;
        }
        return hasEnded;
    }

    bool KeepTime() override {
        const std::size_t before = present.size();
        for (std::size_t i = 0; i < present.size();) {
            const Transfer& transfer = *present[i];
            // One whose result has been settled elsewhere is ended too, before its time.
            if (transfer.result.IsPending() && Clock::RealTime() < transfer.end) {
                ++i;
            } else {
                // End erases the place, so the next transfer moves to i, and i stays as it is.
                End(present.begin() + i,
                    fmt::format("no answer within {} seconds", transfer.request.limits.seconds));
            }
        }
        return present.size() < before;
    }
    bool WaitsForOthers() const override {
        return std::any_of(present.begin(), present.end(),
                           [](const auto& transfer) { return transfer->isOutside; });
    }

    void End(std::vector<std::shared_ptr<Transfer>>::iterator place, const std::string& error) {
        // Its own pointer keeps the transfer alive after the erase, which may drop the last other
        // one. The handle must leave the multi handle before it is cleaned up.
        const std::shared_ptr<Transfer> transfer = *place;
        present.erase(place);
        curl_multi_remove_handle(multi, transfer->Handle());
        transfer->Finish(error);
    }

    CURLM* multi = curl_multi_init();
    std::vector<std::shared_ptr<Transfer>> present;
};

HttpResult Send(Request request) {
    static Transfers& transfers = *new Transfers; // never destroyed, as the sockets
    const auto transfer = std::make_shared<Transfer>(std::move(request));
    transfers.ConnectNextFrame([transfer] {
        // The result is already with the caller, so it may be settled before the request has
        // begun; then nothing is sent.
        if (transfer->result.IsPending()) transfers.Start(transfer);
    });
    return transfer->result;
}

}

HttpResult Http::Get(std::string url, Headers headers, HttpLimits limits) {
    return Send({.url = std::move(url), .headers = std::move(headers), .limits = limits});
}

HttpResult Http::Download(std::string url, HttpLimits limits, std::function<void(float)> onProgress) {
    return Send({.url = std::move(url), .limits = limits, .onProgress = std::move(onProgress)});
}

HttpResult Http::Post(std::string url, std::string body, Headers headers, HttpLimits limits) {
    return Send({std::move(url), std::move(headers), limits, std::move(body)});
}

HttpResult Http::PostForm(std::string url, std::vector<FormPart> form, Headers headers, HttpLimits limits) {
    // The values follow the order of Request's members; the empty braces leave the body out, so
    // that only the form is sent.
    return Send({std::move(url), std::move(headers), limits, {}, std::move(form)});
}
