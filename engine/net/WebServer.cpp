/*
 * Answers plain requests and takes in WebSocket guests that come through one entrance. Receive
 * gets a visit once its request is read and passes it to LetIn or Ask. Ask keeps the visit beside
 * its answer until SendAnswers finds that answer ended; LetIn keeps the socket in guests until
 * Forget removes it. Handlers may destroy the server, so both check a Ref to it before they touch
 * a member again.
 */
#include "engine/net/WebServer.h"

#include "engine/net/Conversation.h"
#include "engine/net/Url.h"
#include "engine/scene/Errors.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

constexpr int notFound = 404;
constexpr int serverFailed = 500;

}

std::string WebRequest::Query(std::string_view name) const {
    std::string_view rest = query;
    while (!rest.empty()) {
        const std::string_view pair = rest.substr(0, rest.find('&'));
        // No '&' follows the last pair, so the step is held to what is left. In "a=1&b" the pair
        // "b" has no '=' either, and its value is empty.
        rest.remove_prefix(std::min(pair.size() + 1, rest.size()));
        const std::size_t nameEnd = std::min(pair.find('='), pair.size());
        if (Url::Decode(pair.substr(0, nameEnd)) == name) {
            return Url::Decode(pair.substr(std::min(nameEnd + 1, pair.size())));
        }
    }
    return {};
}

// The entrance is built from settings, not from the parameter that was moved away. This needs
// settings to be declared before entrance.
WebServer::WebServer(WebServerSettings newSettings)
    : settings(std::move(newSettings)),
      entrance(Entrance::Open({.port = settings.port,
                               .address = settings.address,
                               .certificate = settings.certificate,
                               .key = settings.key,
                               .patience = settings.request,
                               .bodyLimit = settings.body},
                              [this](const std::shared_ptr<Visit>& visit) { Receive(visit); })) {}

WebServer::~WebServer() {
    // Destroying a socket alone would close it in order, so the lines are cut first.
    for (const Own<WebSocket>& guest : guests) guest->Drop();
}

int WebServer::Port() const {
    return entrance->Port();
}

std::string WebServer::Address(std::string_view scheme) const {
    return fmt::format("{}://{}:{}", scheme, settings.address, Port());
}

void WebServer::AddResponder(std::string path, Responder responder) {
    responders[std::move(path)] = std::move(responder);
}

void WebServer::Receive(const std::shared_ptr<Visit>& visit) {
    if (visit->wantsWebSocket) {
        LetIn(*visit);
    } else {
        Ask(visit);
    }
}

void WebServer::LetIn(Visit& visit) {
    guests.emplace_back(new WebSocket(fmt::format("guest at {}", visit.request.path), settings.limits));
    WebSocket& socket = *guests.back();
    socket.onEnd.Add(this, &WebServer::Forget);

    const std::string_view protocols = HeaderValue(visit.request.headers, "Sec-WebSocket-Protocol");
    WebGuest guest{visit.request, socket, std::string(protocols.substr(0, protocols.find(',')))};
    const Ref<WebServer> self = this; // a handler may stop the server
    // A handler that throws turns the guest away with status 500.
    if (!Errors::Guard(*this, [&] { OnGuest.Raise(guest); })) guest.refusal = serverFailed;
    if (!self) return;

    if (guest.refusal == 0) {
        const auto& conversation = socket.conversation;
        conversation->Use(visit.Accept({{}, guest.protocol, settings.limits.message}, conversation));
    } else {
        visit.Answer({.status = guest.refusal});
        socket.Drop();
    }
}

void WebServer::Ask(const std::shared_ptr<Visit>& visit) {
    const Ref<WebServer> self = this; // whoever answers may stop the server
    AsyncResult<WebAnswer> answer;
    const Responder* responder = FindResponder(visit->request.path);
    if (!responder) {
        answer.Complete({.status = notFound});
    } else if (!Errors::Guard(*this, [&] { answer = (*responder)(visit->request); })) {
        answer.Complete({.status = serverFailed});
    }
    if (!self) return;
    // The list holds the visit while the answer is pending. It is filled before SendAnswers runs,
    // so that an answer complete at once is found too.
    asked.push_back({visit, answer});
    answer.OnEnd().Add(this, &WebServer::SendAnswers);
    SendAnswers(answer);
}

const WebServer::Responder* WebServer::FindResponder(const std::string& path) const {
    const Responder* best = nullptr;
    for (const auto& [place, responder] : responders) { // longer ones come after what they begin with
        // For "/api/users" both "/" and "/api/" fit; the later "/api/" wins.
        if (path == place || (place.ends_with('/') && path.starts_with(place))) best = &responder;
    }
    return best;
}

void WebServer::SendAnswers(const AsyncResult<WebAnswer>&) {
    std::erase_if(asked, [](const Asked& question) {
        // A cancelled answer is neither done nor pending: its visit is let go without a reply.
        if (question.answer.IsDone()) question.visit->Answer(question.answer.Value());
        return !question.answer.IsPending();
    });
}

void WebServer::Forget(WebSocket& guest) {
    std::erase_if(guests, [&](const Own<WebSocket>& other) { return other.get() == &guest; });
}
