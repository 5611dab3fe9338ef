/*
 * Runs the connections on one Asio context that Sockets::Move polls, so their handlers run inside
 * the frame's traffic. On the game's side a SocketWire looks up the host, connects, enciphers if
 * asked, shakes hands and then reads until it ends. On the server's side an OpenEntrance accepts a
 * line and a Caller reads one request from it; the Caller then answers and cuts the line, or hands
 * it to a SocketWire. Pending operations keep wires and callers alive through shared pointers, and
 * cutting the line ends those operations.
 */
#include "engine/net/Wire.h"

#include <algorithm>
#include <array>
#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl/ssl_stream.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <fmt/format.h>
#include <limits>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
namespace ssl = boost::asio::ssl;
namespace websocket = boost::beast::websocket;
using asio::ip::tcp;
using boost::system::error_code;

// How many bytes are taken from a line in one go.
constexpr std::size_t readAtOnce = 16 * 1024;

// How many bytes of a guest's line the system keeps each way. By itself it would take megabytes for one who
// reads nothing, or sends more than he may.
constexpr int mostUnread = 64 * 1024;

// As much as fits into a goodbye.
constexpr std::size_t longestReason = 123;

// How long a server rests that could not let somebody in, as when too many files are open. Trying again at
// once would take all its time.
constexpr double rest = 0.5;

// As a deadline it is later than any time, so the comparisons with it need no separate flag.
constexpr double never = std::numeric_limits<double>::infinity();

// How much is done before the rest of the frame's traffic has its turn.
constexpr int stepsInARow = 10;

class OpenEntrance;

// What all sockets of the process share. It is made at the first use, and Join runs that one time.
struct Present {
    Present() { Sockets::Surroundings::Join(); }

    asio::io_context context{1}; // one thread
    // Raised by SocketWire::Connect and lowered by Leave. While it is above 0, WaitForOthers says
    // that somebody outside may still answer.
    int outsideWires = 0;        // to servers of other processes
    // Not owned: an entrance enters itself when it is made and leaves in its destructor.
    std::vector<OpenEntrance*> entrances;
};

// Never destroyed: a name that is being looked up at the end of the game would hold it up.
Present& AllSockets() {
    static Present& present = *new Present;
    return present;
}

// A line that carries bytes, enciphered if it has a cipher.
class Line {
public:
    using executor_type = tcp::socket::executor_type;

    explicit Line(tcp::socket socket) : socket(std::move(socket)) {}

    // The library asks a stream for this to know where its handlers have to run.
    executor_type get_executor() { return socket.get_executor(); }

    template<class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        if (cipher) {
            cipher->async_read_some(buffers, std::forward<Handler>(handler));
        } else {
            socket.async_read_some(buffers, std::forward<Handler>(handler));
        }
    }
    template<class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        if (cipher) {
            cipher->async_write_some(buffers, std::forward<Handler>(handler));
        } else {
            socket.async_write_some(buffers, std::forward<Handler>(handler));
        }
    }

    // Closing ends the pending operations with an error, and so their handlers let go of whoever
    // they hold. Nothing is said to the other side first, not even on an enciphered line.
    void Cut() {
        error_code ignored;
        socket.close(ignored);
    }
    // The library finds this by the type of its argument when it closes the line by itself.
    friend void beast_close_socket(Line& line) { line.Cut(); }

    tcp::socket socket;
    // Refers to the socket above, so a Line must stay where it is in memory. That is why it is
    // passed on inside a unique_ptr.
    std::optional<boost::beast::ssl_stream<tcp::socket&>> cipher;
};

// How the library takes leave of a line after both sides have closed the conversation.
template<class Handler>
void async_teardown(boost::beast::role_type role, Line& line, Handler&& handler) {
    using boost::beast::async_teardown;
    using boost::beast::websocket::async_teardown;
    // The overload for a plain socket and the one for an enciphered stream live in different
    // namespaces, so both using lines are needed.
    if (line.cipher) {
        async_teardown(role, *line.cipher, std::forward<Handler>(handler));
    } else {
        async_teardown(role, line.socket, std::forward<Handler>(handler));
    }
}

// For the game's side of a connection: believes the authorities that this device trusts, and the added ones.
ssl::context& TrustingContext() {
    // Kept between connections, since loading the authorities takes time. It is built anew when
    // the length of the added texts has changed. Connections made before keep the old one through
    // OpenSSL's own reference count.
    static std::optional<ssl::context> context;
    static std::size_t known = 0;

    const std::string& added = Sockets::Surroundings::TrustedCertificates();
    if (context && known == added.size()) return *context;
    context.emplace(ssl::context::tls_client);
    context->set_default_verify_paths();
    // Without this a client would go on with a certificate that failed the check.
    context->set_verify_mode(ssl::verify_peer);
    SSL_CTX_set_min_proto_version(context->native_handle(), TLS1_2_VERSION);
    if (!added.empty()) context->add_certificate_authority(asio::buffer(added));
    known = added.size();
    return *context;
}

// An address that needs no look-up.
std::optional<asio::ip::address> KnownAddress(const std::string& host) {
    if (host == "localhost") return asio::ip::address_v4::loopback();
    error_code isName;
    const asio::ip::address address = asio::ip::make_address(host, isName);
    return isName ? std::nullopt : std::optional(address);
}

// Goes on with the next step of somebody's work, unless the last one failed or the work is over.
template<class Worker>
class Then {
public:
    // The shared pointer keeps the worker, and with it the buffers of the operation, alive until
    // the handler has run. So a worker must already belong to a shared_ptr, which rules out its
    // constructor.
    Then(Worker* worker, void (Worker::*step)()) : worker(worker->shared_from_this()), step(step) {}

    template<class... Results>
    void operator()(const error_code& error, const Results&...) const {
        if (error) return worker->End(error);
        // A step may have succeeded and been queued just before the line was cut. It must not go
        // on then.
        if (!worker->IsOver()) (worker.get()->*step)();
    }

private:
    std::shared_ptr<Worker> worker;
    void (Worker::*step)();
};

// A WebSocket connection of either side. A client goes through Connect, Encipher, ShakeHands,
// AgreeOnProtocol and Open, a server's end through Accept and Open. From then on Read and Hear
// call each other in turn. The wire is over as soon as user is empty, and whatever still comes in
// is ignored.
class SocketWire final : public Wire, public std::enable_shared_from_this<SocketWire> {
public:
    SocketWire(std::unique_ptr<Line> newLine, Terms newTerms, std::shared_ptr<User> newUser)
        : line(std::move(newLine)),
          terms(std::move(newTerms)),
          user(std::move(newUser)),
          socket(*line) {
        // A longer message ends the connection through an error of the read.
        socket.read_message_max(terms.messageLimit);
        // A text goes out as one frame instead of several.
        socket.auto_fragment(false);
        // The library calls this while a read is going on, so a wire that rests hears no pings,
        // answers or goodbyes either.
        socket.control_callback(
            [this](websocket::frame_type type, boost::beast::string_view) { HearControl(type); });
    }

    void Connect(const Url& newUrl) {
        url = newUrl;
        // Decided once and kept: entrances may come and go, but Leave has to lower the count
        // exactly if it was raised here.
        isOutside = !Entrance::IsOurs(url);
        if (isOutside) ++AllSockets().outsideWires;

        if (const auto address = KnownAddress(url.host)) {
            const tcp::endpoint endpoint(*address, static_cast<unsigned short>(url.port));
            line->socket.async_connect(endpoint, Then(this, &SocketWire::Encipher));
            return;
        }
        resolver.async_resolve(url.host, std::to_string(url.port),
                               [self = shared_from_this()](const error_code& error, const auto& found) {
                                   if (error) return self->End(error);
                                   // The look-up may have ended just before the wire was cut.
                                   // Connecting now would open the closed socket again.
                                   if (!self->user) return;
                                   // Tries the addresses found one after another until one
                                   // connects.
                                   asio::async_connect(self->line->socket, found,
                                                       Then(self.get(), &SocketWire::Encipher));
                               });
    }

    void Accept(const http::request<http::string_body>& request) {
        // Caller has already read the request from the line, so it is handed over here instead of
        // being awaited again.
        socket.set_option(websocket::stream_base::decorator(
            [this](websocket::response_type& answer) { AddTerms(answer); }));
        socket.async_accept(request, Then(this, &SocketWire::Open));
    }

    void Send(std::string text) override {
        // The library doesn't copy the text, so it has to stay here until it is written. The next
        // Send must wait for User::Sent: it would overwrite this one, and only one write may be
        // under way.
        outgoing = std::move(text);
        socket.text(true);
        socket.async_write(asio::buffer(outgoing), Then(this, &SocketWire::FinishSending));
    }
    void Ping() override {
        // The library allows one ping at a time. A further one is left out, not queued.
        if (isPinging) return;
        isPinging = true;
        socket.async_ping({}, Then(this, &SocketWire::FinishPing));
    }
    void RestReading() override { isResting = true; }
    void GoOnReading() override {
        // Reads only if the wire was resting, so a second call doesn't start a second read.
        if (std::exchange(isResting, false)) Read();
    }
    void Close(int code, const std::string& reason) override {
        // A control frame carries at most 125 bytes and the code takes 2 of them. Of a reason with
        // 200 bytes the first 123 are sent.
        const websocket::close_reason goodbye(static_cast<websocket::close_code>(code),
                                              reason.substr(0, longestReason));
        socket.async_close(goodbye, Then(this, &SocketWire::FinishClosing));
    }
    // The user is let go without a word: Ended is not called.
    void Cut() override { Leave(); }

    bool IsOver() const { return !user; }
    void End(const error_code& error) {
        // Leave gives the user away only once, so Ended comes at most once, however many
        // operations fail together. By then the line is already cut.
        if (const std::shared_ptr<User> last = Leave()) last->Ended(Explain(error));
    }

private:
    void Encipher() {
        // Small messages leave at once instead of waiting to be sent together with later ones.
        line->socket.set_option(tcp::no_delay(true));
        if (!url.isEnciphered) return ShakeHands();

        auto& cipher = line->cipher.emplace(line->socket, TrustingContext());
        SSL_set1_host(cipher.native_handle(), url.host.c_str()); // the certificate must be for it
        // The name tells a server with several certificates which one to show. It may not be a
        // numeric address, so it is left out for those.
        if (!KnownAddress(url.host)) SSL_set_tlsext_host_name(cipher.native_handle(), url.host.c_str());
        cipher.async_handshake(ssl::stream_base::client, Then(this, &SocketWire::ShakeHands));
    }
    void ShakeHands() {
        // Has to be set before the handshake begins, because the request is built there.
        socket.set_option(websocket::stream_base::decorator(
            [this](websocket::request_type& request) { AddTerms(request); }));
        // A path "/table" with the query "seat=2" asks for "/table?seat=2".
        const std::string target = url.query.empty() ? url.path : url.path + "?" + url.query;
        socket.async_handshake(answer, fmt::format("{}:{}", url.host, url.port), target,
                               Then(this, &SocketWire::AgreeOnProtocol));
    }
    void AgreeOnProtocol() {
        // What the server chose replaces what was asked for; it is empty if the server named none.
        terms.protocol = std::string(answer[http::field::sec_websocket_protocol]);
        Open();
    }
    template<class Message>
    void AddTerms(Message& message) const {
        // Set replaces a field of the same name. The protocol comes last and so wins over one
        // among the headers.
        for (const Header& header : terms.headers) message.set(header.name, header.value);
        if (!terms.protocol.empty()) message.set(http::field::sec_websocket_protocol, terms.protocol);
    }

    void Open() {
        // Told before the first read, so no message can come ahead of it.
        user->Opened(terms.protocol);
        Read();
    }
    void Read() {
        // The user may have cut the wire inside Opened or Received, after which nothing may be
        // read.
        if (!user) return;
        socket.async_read_some(asio::buffer(chunk),
                               [self = shared_from_this()](const error_code& error, std::size_t size) {
                                   if (error) return self->End(error);
                                   self->Hear(size);
                               });
    }
    void Hear(std::size_t size) {
        if (!user) return;
        // Part of a message counts as a sign of life too, so a long one doesn't look like silence.
        user->Heard();
        incoming.append(chunk.data(), size);
        // A message of 40 KB needs at least three reads of up to 16 KB. The pieces gather in
        // incoming until the last one is there.
        if (socket.is_message_done()) {
            user->Received(incoming);
            incoming.clear();
        }
        // If the user asked for a rest inside Received, the chain of reads stops here until
        // GoOnReading.
        if (!isResting) Read();
    }
    void HearControl(websocket::frame_type type) {
        if (!user) return;
        user->Heard();
        // Pings and their answers only show that the other side is there.
        if (type != websocket::frame_type::close) return;
        const websocket::close_reason& goodbye = socket.reason();
        // A goodbye may come without a code. The user then gets 1005, which stands for that and is
        // never sent itself.
        const int code =
            goodbye.code == websocket::close_code::none ? websocket::close_code::no_status : goodbye.code;
        user->SaidGoodbye(code, std::string(goodbye.reason.c_str(), goodbye.reason.size()));
    }

    void FinishSending() { user->Sent(); }
    // The ping is written now; its answer arrives later through HearControl.
    void FinishPing() { isPinging = false; }
    void FinishClosing() { End({}); }

    std::shared_ptr<User> Leave() {
        // Counts only while there is a user, so a second call doesn't lower the number again.
        if (user && isOutside) --AllSockets().outsideWires;
        resolver.cancel();
        // The operations that this ends still call End, but they find no user and stay silent.
        line->Cut();
        return std::exchange(user, nullptr);
    }

    std::string Explain(const error_code& error) {
        // The handshake has filled in answer, so the status is known, 403 for example.
        if (error == websocket::error::upgrade_declined) {
            return fmt::format("the server refused the connection with status {}", answer.result_int());
        }
        if (line->cipher) {
            // The error of a failed handshake says little by itself. The reason why the
            // certificate was refused is kept in the cipher.
            const long doubt = SSL_get_verify_result(line->cipher->native_handle());
            if (doubt != X509_V_OK) {
                return fmt::format("the server's certificate is not trusted: {}",
                                   X509_verify_cert_error_string(doubt));
            }
        }
        // A line can break in several ways, depending on the system and the cipher. They all get
        // the same text.
        static const std::array cuts = {
            error_code(asio::error::eof), error_code(asio::error::connection_reset),
            error_code(asio::error::broken_pipe), error_code(ssl::error::stream_truncated)};
        if (std::find(cuts.begin(), cuts.end(), error) != cuts.end()) return "the connection was cut";
        return error.message();
    }

    std::unique_ptr<Line> line;
    Terms terms;
    std::shared_ptr<User> user; // none once the wire was cut
    // Refers to *line, so line must be declared before it and outlive it. The false leaves
    // compression out.
    websocket::stream<Line&, false> socket;
    tcp::resolver resolver{AllSockets().context};
    Url url;
    // Filled by the handshake and read after it, in AgreeOnProtocol or Explain.
    websocket::response_type answer;
    std::array<char, readAtOnce> chunk;
    std::string incoming;
    std::string outgoing;
    bool isPinging = false;
    bool isResting = false;
    bool isOutside = false;
};

// Somebody at one of our entrances.
class Caller final : public Visit, public std::enable_shared_from_this<Caller> {
public:
    Caller(tcp::socket socket, const Entrance::Terms& terms, std::weak_ptr<const Entrance::Receive> receive)
        : line(std::make_unique<Line>(std::move(socket))),
          receive(std::move(receive)),
          deadline(Sockets::Surroundings::Time() + terms.patience) {
        parser.body_limit(terms.bodyLimit);
        buffer.reserve(readAtOnce);
    }

    // Apart from the constructor, because Then needs a shared_ptr to this caller.
    void Begin(ssl::context* cipher) {
        line->socket.set_option(tcp::no_delay(true));
        line->socket.set_option(tcp::socket::send_buffer_size(mostUnread));
        line->socket.set_option(tcp::socket::receive_buffer_size(mostUnread));
        if (!cipher) return Read();
        line->cipher.emplace(line->socket, *cipher);
        line->cipher->async_handshake(ssl::stream_base::server, Then(this, &Caller::Read));
    }

    void Answer(const WebAnswer& answer) override {
        response.result(static_cast<unsigned>(answer.status));
        for (const Header& header : answer.headers) response.set(header.name, header.value);
        // One request for each line: once the answer is written, Leave cuts it.
        response.keep_alive(false);
        // The response is a member since the write goes on after this call, and it refers to it.
        response.body() = answer.text;
        // Works out the length of the body for the headers, so it comes after the text is set.
        response.prepare_payload();
        http::async_write(*line, response, Then(this, &Caller::Leave));
    }

    std::shared_ptr<Wire> Accept(const Wire::Terms& terms, std::shared_ptr<Wire::User> user) override {
        // The line moves into the wire together with its cipher. From here on this caller has
        // none, so Leave and KeepLimit can no longer cut it.
        const auto wire = std::make_shared<SocketWire>(std::move(line), terms, std::move(user));
        wire->Accept(parser.get());
        return wire;
    }

    bool IsOver() const { return !line; } // the wire has it
    void End(const error_code&) { Leave(); }
    void Leave() {
        // Without this a caller past its deadline would be due again at each look, and
        // Traffic::RunFrame repeats as long as anything is due.
        deadline = never;
        if (line) line->Cut();
    }

    // Whether it was time to.
    bool KeepLimit() {
        if (Sockets::Surroundings::Time() < deadline) return false;
        Leave();
        return true;
    }

private:
    void Read() { http::async_read(*line, buffer, parser, Then(this, &Caller::Ask)); }

    void Ask() {
        // The request is complete. An answer may now take as long as it needs.
        deadline = never;
        const auto& asked = parser.get();
        error_code hasGone;
        // If the caller has gone meanwhile, this gives an empty address instead of throwing.
        request.address = line->socket.remote_endpoint(hasGone).address().to_string();
        const std::string target(asked.target());
        // "/init?a=1" gives "/init" and "a=1". Without a '?' both positions stop at the end, and
        // the query is empty.
        const std::size_t pathEnd = std::min(target.find('?'), target.size());
        request.method = std::string(asked.method_string());
        request.path = target.substr(0, pathEnd);
        request.query = target.substr(std::min(pathEnd + 1, target.size()));
        for (const auto& field : asked) {
            request.headers.push_back({std::string(field.name_string()), std::string(field.value())});
        }
        request.body = asked.body();
        wantsWebSocket = websocket::is_upgrade(asked);
        // The lock keeps the function alive while it runs, even if it destroys the server. If the
        // server has already gone, nobody holds this caller any more and its line closes with it.
        if (const auto server = receive.lock()) (*server)(shared_from_this());
    }

    std::unique_ptr<Line> line;
    std::weak_ptr<const Entrance::Receive> receive; // none once the server has gone
    double deadline;                                // for the whole request
    boost::beast::flat_buffer buffer;
    http::request_parser<http::string_body> parser;
    http::response<http::string_body> response;
};

// Accepts lines at one port and makes a Caller for each. It only watches the callers: their
// pending operations or the server keep them alive.
class OpenEntrance final : public Entrance {
public:
    OpenEntrance(Terms newTerms, Receive receive)
        : terms(std::move(newTerms)),
          acceptor(AllSockets().context,
                   {asio::ip::make_address(terms.address), static_cast<unsigned short>(terms.port)}),
          receive(std::make_shared<const Receive>(std::move(receive))) {
        if (!terms.certificate.empty()) {
            cipher.emplace(ssl::context::tls_server);
            cipher->use_certificate_chain(asio::buffer(terms.certificate));
            cipher->use_private_key(asio::buffer(terms.key), ssl::context::pem);
        }
        // Comes after the certificate and key are read. If those throw, no destructor runs to take
        // the pointer out again.
        AllSockets().entrances.push_back(this);
        Listen();
    }
    ~OpenEntrance() override {
        std::erase(AllSockets().entrances, this);
        for (const auto& caller : callers) {
            // Callers that became WebSockets have given their line away and aren't touched.
            if (const auto present = caller.lock()) present->Leave();
        }
    }

    // Asks the system, since terms.port may be 0 for a free one.
    int Port() const override { return acceptor.local_endpoint().port(); }

    // Whether something was due.
    bool KeepTime() {
        bool wasDue = false;
        for (const auto& caller : callers) {
            const auto present = caller.lock();
            // Looks at each caller, even after one was due, so that all late ones are cut in the
            // same round.
            wasDue |= present && present->KeepLimit();
        }
        // Holds unless a rest has just ended, because restEnd is never while the entrance listens.
        if (Sockets::Surroundings::Time() < restEnd) return wasDue;
        Listen();
        return true;
    }

private:
    void Listen() {
        restEnd = never;
        acceptor.async_accept(
            [this, isOpen = std::weak_ptr(receive)](const error_code& error, tcp::socket socket) {
                // When the entrance is destroyed this handler still runs, with an error and with a
                // pointer to nothing. The expired receive is the sign, so it is checked before any
                // member is used.
                if (isOpen.expired()) return;
                if (error) return Rest(error);
                Welcome(std::move(socket));
                // One accept is pending at a time, and each arrival asks for the next.
                Listen();
            });
    }
    void Rest(const error_code& error) {
        Sockets::Surroundings::Warn(
            fmt::format("Nobody can come in at port {} for now: {}", Port(), error.message()));
        restEnd = Sockets::Surroundings::Time() + rest;
    }
    void Welcome(tcp::socket socket) {
        // Each arrival clears out those who have gone, so the list doesn't grow with everybody who
        // was ever here.
        std::erase_if(callers, [](const auto& caller) { return caller.expired(); });
        const auto caller = std::make_shared<Caller>(std::move(socket), terms, receive);
        callers.push_back(caller);
        caller->Begin(cipher ? &*cipher : nullptr);
    }

    const Terms terms;
    tcp::acceptor acceptor;
    // The entrance is its lasting owner. Callers and the pending accept hold it weakly and see by
    // it when the entrance has gone.
    std::shared_ptr<const Receive> receive;
    std::optional<ssl::context> cipher;
    std::vector<std::weak_ptr<Caller>> callers;
    double restEnd = never;
};

}

std::shared_ptr<Wire> Wire::Connect(const Url& url, const Terms& terms, std::shared_ptr<User> user) {
    auto line = std::make_unique<Line>(tcp::socket(AllSockets().context));
    const auto wire = std::make_shared<SocketWire>(std::move(line), terms, std::move(user));
    // Comes after make_shared, as the steps need a shared pointer to the wire. The user hears of
    // the result, a failure included, only once the context is polled.
    wire->Connect(url);
    return wire;
}

std::unique_ptr<Entrance> Entrance::Open(const Terms& terms, Receive receive) {
    return std::make_unique<OpenEntrance>(terms, std::move(receive));
}

bool Entrance::IsOurs(const Url& url) {
    // A host that needs a look-up doesn't count as ours. For the others the port decides, and such
    // wires don't make a frame wait.
    return KnownAddress(url.host) &&
           std::ranges::any_of(AllSockets().entrances,
                               [&](const OpenEntrance* entrance) { return entrance->Port() == url.port; });
}

bool Sockets::Move() {
    asio::io_context& context = AllSockets().context;
    // A context that ran out of work stays stopped, and poll_one would then do nothing.
    context.restart();
    int steps = 0;
    while (steps < stepsInARow && context.poll_one() > 0) ++steps;
    return steps > 0;
}

bool Sockets::KeepTime() {
    bool wasDue = false;
    // Asks every entrance, whatever the others said. If anything was due, the traffic settles once
    // more in the same frame.
    for (OpenEntrance* entrance : AllSockets().entrances) wasDue |= entrance->KeepTime();
    return wasDue;
}

bool Sockets::WaitForOthers() {
    return AllSockets().outsideWires > 0;
}
