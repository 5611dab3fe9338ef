/*
 * Leads one WebSocket from connecting to its end, between the calls of its owner and the reports
 * of its wire; the state decides what either may still do. Texts wait in a queue and go to the
 * wire one at a time, the next when Sent reports the last. A common list owns the conversations
 * until they are over and drives their pings and time limits. Whatever ends a conversation goes
 * through Ended, which acts only once.
 */
#include "engine/net/Conversation.h"

#include "engine/net/Traffic.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"

#include <fmt/format.h>
#include <limits>
#include <utility>
#include <vector>

namespace {

constexpr double never = std::numeric_limits<double>::infinity();

// A limit of zero or less means no limit: the moment is then infinity, which the clock never
// reaches. At time 100, After(5) is 105 and After(0) is never.
double After(double seconds) {
    return seconds > 0 ? Clock::RealTime() + seconds : never;
}

// All that have not ended.
class Conversations final : public Traffic {
public:
    void Add(std::shared_ptr<Conversation> conversation) { present.push_back(std::move(conversation)); }

private:
    // However long the last frame took: who answers the pings in this one is still there.
    bool KeepTime() override { return DoForAll(&Conversation::Ping) || DoForAll(&Conversation::KeepLimits); }

    // Goes by index, as a handler's new conversation may make the vector move its elements. Those
    // that are over are erased only after the loop, so no index shifts meanwhile. If a ping was
    // due, KeepTime does not look at the limits in that call.
    bool DoForAll(bool (Conversation::*what)()) {
        bool wasAnyDue = false;
        for (std::size_t i = 0; i < present.size(); ++i) { // a handler may begin another one meanwhile
            wasAnyDue |= (present[i].get()->*what)();
        }
        std::erase_if(present, [](const auto& conversation) { return conversation->IsOver(); });
        return wasAnyDue;
    }

    std::vector<std::shared_ptr<Conversation>> present;
};

Conversations& AllConversations() {
    static Conversations& conversations = *new Conversations; // never destroyed, as the sockets
    return conversations;
}

}

std::shared_ptr<Conversation> Conversation::Begin(WebSocket& socket, std::string name,
                                                  const WebSocketLimits& limits) {
    // The constructor is private, so make_shared could not reach it. The list holds the
    // conversation from here on, even if the WebSocket lets go.
    std::shared_ptr<Conversation> conversation(new Conversation(socket, std::move(name), limits));
    AllConversations().Add(conversation);
    return conversation;
}

Conversation::Conversation(WebSocket& socket, std::string name, const WebSocketLimits& limits)
    : name(std::move(name)),
      limits(limits),
      socket(&socket),
      deadline(After(limits.connect)),
      nextPing(never),
      silenceEnd(never),
      reading(limits.messagesAtOnce, limits.messagesASecond),
      restEnd(never) {}

void Conversation::Connect(const WebSocketSettings& settings) {
    // The lambda holds the conversation until the next frame. By then the WebSocket may be gone or
    // may have closed or dropped it, and no connection is made.
    AllConversations().ConnectNextFrame([self = shared_from_this(), settings] {
        if (!self->socket) self->Leave();
        if (self->state != State::Connecting) return;
        try {
            self->wire = Wire::Connect(Url::Parse(settings.url),
                                       {settings.headers, settings.protocol, settings.limits.message}, self);
        } catch (const std::exception& error) {
            self->Ended(error.what());
        }
    });
}

bool Conversation::Send(std::string text) {
    // The size is checked before the text is added, so one text may pass the limit: with a limit
    // of 100 and 90 bytes waiting, 50 more are taken, and the next text is refused.
    if (state != State::Open || queuedBytes > limits.queue) return false;
    queuedBytes += text.size();
    queue.push_back(std::move(text));
    SendNext();
    return true;
}

void Conversation::SendNext() {
    if (isSending) return;
    if (!queue.empty()) {
        isSending = true;
        // Must come before the move, which may leave the text empty.
        queuedBytes -= queue.front().size();
        wire->Send(std::move(queue.front()));
        queue.pop_front();
    } else if (state == State::Closing) {
        // Only once the queue is empty, so what was sent before Close still goes out ahead of the
        // goodbye.
        wire->Close(goodbye.code, goodbye.reason);
    }
}

void Conversation::Close(int code, std::string reason) {
    if (state != State::Connecting && state != State::Open) return;
    const bool wasOpen = std::exchange(state, State::Closing) == State::Open;
    goodbye = {code, std::move(reason)};
    // Without an open connection there is nobody to say goodbye to: the deadline is now, and the
    // next KeepLimits ends it with OnClosed and this code.
    deadline = wasOpen ? After(limits.close) : Clock::RealTime();
    if (wasOpen) SendNext();
}

void Conversation::Drop() {
    if (state == State::Over) return;
    state = State::Dropped;
    // Ended is left to KeepLimits, so no handler runs from here; of a dropped conversation the
    // socket hears only onEnd.
    deadline = Clock::RealTime();
    if (wire) wire->Cut();
}

void Conversation::Leave() {
    // From here on Tell raises nothing. An open connection still gets a normal goodbye, 1000; one
    // that is already ending just goes on.
    socket = nullptr;
    if (state == State::Open) {
        Close(1000, {});
    } else if (state == State::Connecting) {
        Drop();
    }
}

bool Conversation::Ping() {
    if (state != State::Open || Clock::RealTime() < nextPing) return false;
    // Counts from now, not from the missed moment: with an interval of 10, a ping due at 20 but
    // sent at 47 is followed by one at 57, not by several at once.
    nextPing = After(limits.pingInterval);
    wire->Ping();
    return true;
}

bool Conversation::KeepLimits() {
    if (state == State::Over) return false;
    // Comes before the silence check, since nothing is heard while reading rests: the call that
    // lets the wire read again does not also end it for silence.
    if (Clock::RealTime() >= restEnd) {
        restEnd = never;
        wire->GoOnReading();
    } else if (Clock::RealTime() >= deadline) {
        // The deadline also serves closing and dropping, but Ended passes this text on only if it
        // was still connecting.
        Ended(fmt::format("no connection within {} seconds", limits.connect));
    } else if (Clock::RealTime() >= silenceEnd) {
        Ended(fmt::format("nothing heard for {} seconds", limits.silence));
    } else {
        return false;
    }
    return true;
}

void Conversation::Opened(const std::string& agreed) {
    // It may have been closed or dropped while the wire was still connecting.
    if (state != State::Connecting) return;
    state = State::Open;
    protocol = agreed;
    deadline = never;
    nextPing = After(limits.pingInterval);
    Heard();
    Tell(&WebSocket::OnOpen);
}

void Conversation::Heard() {
    silenceEnd = After(limits.silence);
}

void Conversation::Received(const std::string& text) {
    // Allowance divides by this rate, so zero, which means no limit, must not get there.
    if (limits.messagesASecond > 0) RestIfNeeded();
    if (state == State::Open) Tell(&WebSocket::OnMessage, text);
}

void Conversation::RestIfNeeded() {
    reading.Take();
    // With 3 at once and 2 a second, three messages in one moment leave 0, so the wait is (1 - 0)
    // / 2, half a second. The third message is still handed on; only reading pauses.
    const double wait = reading.Wait();
    if (wait == 0) return;
    restEnd = After(wait);
    wire->RestReading();
}

void Conversation::Sent() {
    isSending = false;
    SendNext();
}

void Conversation::SaidGoodbye(int code, const std::string& reason) {
    // If we said goodbye first, our code and our deadline stay.
    if (state == State::Open) {
        goodbye = {code, reason};
        deadline = After(limits.close);
    }
    state = State::Closed;
}

void Conversation::Ended(const std::string& error) {
    // The wire and a time limit may both report an end; the first counts.
    if (state == State::Over) return;
    const State last = std::exchange(state, State::Over);
    if (wire) wire->Cut();
    if (last == State::Closing || last == State::Closed) {
        Tell(&WebSocket::OnClosed, goodbye.code, goodbye.reason);
    } else if (last != State::Dropped) {
        Tell(&WebSocket::OnError, error);
    }
    // The handler before may have destroyed the WebSocket, so it is looked at again before it is
    // dereferenced.
    if (socket) Tell(&WebSocket::onEnd, *socket);
}

// The types come from the event alone; type_identity_t keeps the arguments out of the deduction,
// so they may convert.
template<class... Args>
void Conversation::Tell(Event<Args...> WebSocket::*event, std::type_identity_t<Args>... args) {
    if (socket) Errors::Guard(name, [&] { (socket.Get()->*event).Raise(args...); });
    if (!socket) Leave(); // whoever heard it may have let go of the socket
}
