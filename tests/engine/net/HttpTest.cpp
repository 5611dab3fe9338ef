/*
 * Runs the HTTP client against servers in the same process, so one frame drives both ends. Office
 * is a full WebServer with a few paths, while RawServer and RawCaller speak plain sockets, to play
 * a partner that is silent, slow or talks nonsense. Time goes by the steps given to Frame(), so
 * waits of many seconds pass quickly and come out the same each run. Most tests send a request,
 * run a frame through Reply() and look at the answer, and at what Office has kept of the request.
 * The last test takes addresses apart and needs no server.
 */
#include "engine/net/Http.h"
#include "engine/net/Certificates.h"
#include "engine/net/Url.h"
#include "engine/net/WebServer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/text/Bytes.h"
#include "tests/LogLines.h"
#include "tests/TestCertificate.h"
#include "tests/engine/net/RawServer.h"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <sys/resource.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A server that tells the settings, signs players in and takes their logs.
struct Office : Host {
    explicit Office(WebServerSettings settings = {}) : server(std::move(settings)) {
        server.Answer("/init", this, &Office::Init);
        // The slash at the end makes this path stand for what lies below it. "/signin/guest" is
        // longer and goes before it, and "/signin" without the slash belongs to neither.
        server.Answer("/signin/", this, &Office::SignIn);
        server.Answer("/signin/guest", this, &Office::Init);
        server.Answer("/later", this, &Office::Later);
        server.Answer("/moved", this, &Office::Moved);
        server.Answer("/broken", this, &Office::Broken);
    }
    WebAnswer Init(const WebRequest& request) {
        // Only Init keeps the request, so an empty last.path means that no request has got as far
        // as this handler.
        last = request;
        return {.text = "{\"env\":\"test\"}", .headers = {{"X-Server", "one"}}};
    }
    WebAnswer SignIn(const WebRequest& request) {
        return {.text = request.path + " " + request.Query("name")};
    }
    // The result handed out shares its state with the member: a test that calls later.Complete()
    // answers requests which already wait on it.
    AsyncResult<WebAnswer> Later(const WebRequest&) { return later; }
    WebAnswer Moved(const WebRequest&) { return {.status = 302, .headers = {{"Location", "/init"}}}; }
    WebAnswer Broken(const WebRequest&) { throw std::runtime_error("no such room"); }

    WebServer server;
    WebRequest last;
    AsyncResult<WebAnswer> later;
};

// Somebody who says what he likes to a server, or nothing.
class RawCaller {
public:
    explicit RawCaller(int port) : line(socket(AF_INET, SOCK_STREAM, 0)) {
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(static_cast<std::uint16_t>(port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)}};
        // The system completes the connection for a listening socket by itself, so this succeeds
        // before the server has run a frame to take the caller in.
        EXPECT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof(address)), 0);
    }
    ~RawCaller() { close(line); }
    // The destructor closes the line, so a copy would close it twice.
    RawCaller(const RawCaller&) = delete;
    RawCaller& operator=(const RawCaller&) = delete;

    void Write(std::string_view text) const {
        // Without MSG_NOSIGNAL, writing to a line that the server has cut would raise SIGPIPE and
        // end the test process. So it is only an error.
        EXPECT_EQ(send(line, text.data(), text.size(), MSG_NOSIGNAL), static_cast<ssize_t>(text.size()));
    }
    // Whether he has been answered or cut.
    bool HasHeard() const {
        char letter = 0;
        // MSG_PEEK leaves the byte in place, so asking again gives the same answer. More than 0 is
        // an answer, 0 a closed line, and -1 with EAGAIN means nothing has come yet; another
        // error, such as a reset, counts as cut.
        return recv(line, &letter, 1, MSG_PEEK | MSG_DONTWAIT) >= 0 || errno != EAGAIN;
    }

private:
    int line;
};

// As long as this lives, the process can open no file and no connection.
class NoMoreFiles {
public:
    NoMoreFiles() {
        getrlimit(RLIMIT_NOFILE, &usual);
        // Only the soft limit goes to 0. The hard one stays, as a process without privileges could
        // not raise it again to put things back. Files and sockets already open go on working.
        const rlimit none{.rlim_cur = 0, .rlim_max = usual.rlim_max};
        setrlimit(RLIMIT_NOFILE, &none);
    }
    ~NoMoreFiles() { setrlimit(RLIMIT_NOFILE, &usual); }
    NoMoreFiles(const NoMoreFiles&) = delete;
    NoMoreFiles& operator=(const NoMoreFiles&) = delete;

private:
    rlimit usual{};
};

struct Asker : Host {
    std::vector<std::string> heard;

    void Answered(const HttpResult& result) {
        // A cancelled result is told apart first, and its value is not asked for.
        heard.push_back(result.IsCancelled() ? "cancelled" : result.Value().text);
    }
    void Fail(const HttpResult&) { throw std::runtime_error("a broken screen"); }

    // The address is taken by value: the routine keeps its own copy while it waits, when the
    // caller's string may be gone.
    Routine Ask(std::string url) {
        const HttpReply reply = co_await Http::Get(url);
        heard.push_back(reply.text);
    }
};

class HttpTest : public testing::Test {
protected:
    // From here on the clock moves by what Frames::Run is given, not by real time.
    HttpTest() { Clock::UseSteps(); }

    static void Frame(double seconds = 0.1) { Frames::Run(seconds); }

    // What has come by the end of the next frame.
    static HttpReply Reply(const HttpResult& result) {
        // Errors are held to this too: even an address that can't be used is reported in the
        // frame, never inside the call, so a caller can still add its handler.
        EXPECT_TRUE(result.IsPending()) << "no answer inside the call";
        Frame();
        EXPECT_FALSE(result.IsPending());
        return result.Value();
    }
};

}

TEST_F(HttpTest, a_question_and_its_answer_arrive_whole_within_one_frame) {
    Office office;
    // Many rounds, because an answer that comes a frame late now and then would slip through a
    // single one. ASSERT stops at the first bad round.
    for (int round = 0; round < 100; ++round) {
        const HttpReply reply = Reply(
            Http::Get(office.server.Address("http") + "/init?version=1.2", {{"Auth", "t1"}, {"Empty", ""}}));
        ASSERT_TRUE(reply.IsOk()) << reply.error;
        ASSERT_EQ(reply.status, 200);
        ASSERT_EQ(reply.text, "{\"env\":\"test\"}");
        // Header names are found whatever their case: sent as "X-Server", asked for as "x-server".
        ASSERT_EQ(HeaderValue(reply.headers, "x-server"), "one");
    }
    EXPECT_EQ(office.last.method, "GET");
    EXPECT_EQ(office.last.Query("version"), "1.2");
    EXPECT_EQ(HeaderValue(office.last.headers, "auth"), "t1");
}

TEST_F(HttpTest, routines_and_handlers_get_the_answer_in_the_frame_in_which_it_comes) {
    Office office;
    const std::string url = office.server.Address("http") + "/init";
    Asker asker;
    asker.Start(asker.Ask(url));
    // A routine and a handler wait for requests of their own. Both must have their answer after
    // the same single frame.
    Http::Get(url).OnEnd().Add(&asker, &Asker::Answered);
    EXPECT_THAT(asker.heard, IsEmpty());
    Frame();
    EXPECT_THAT(asker.heard, ElementsAre("{\"env\":\"test\"}", "{\"env\":\"test\"}"));
}

TEST_F(HttpTest, the_server_finds_who_answers_by_the_longest_path) {
    Office office;
    // The query is decoded on the way: %20 and + both become a space, and %C3%89 the two bytes of
    // É. A name without a value, like x, does no harm. The last path has no taker, and its reply
    // has no text.
    const std::pair<const char*, std::string> cases[] = {
        {"/signin/facebook?name=Ann%20Lee&x", "/signin/facebook Ann Lee"},
        {"/signin/?a=1&name=%C3%89va+B", "/signin/ Éva B"},
        {"/signin/guest", "{\"env\":\"test\"}"},
        {"/signin", ""},
    };
    for (const auto& [path, text] : cases) {
        EXPECT_EQ(Reply(Http::Get(office.server.Address("http") + path)).text, text) << path;
    }
}

TEST_F(HttpTest, whatever_goes_wrong_is_told_in_clear_words) {
    // The handler of "/broken" throws. The caller is told only status 500, while the words of the
    // exception go to the log, where they are expected here.
    ExpectError("no such room");
    Office office;
    Office enciphered({.certificate = TestCertificate::certificate, .key = TestCertificate::key});
    const std::string address = office.server.Address("http");
    struct Case {
        std::string url;
        int status;
        const char* error;
    };
    // Status 0 means that no HTTP answer came at all. "ws" is a scheme that addresses may have, so
    // it is refused later and in other words than "ftp" or an empty text.
    const Case cases[] = {
        {address + "/nothing", 404, "the server answered with status 404"},
        {address + "/broken", 500, "the server answered with status 500"},
        {enciphered.server.Address("https") + "/init", 0, "the server's certificate is not trusted: "},
        {"http://127.0.0.1:1", 0, "Failed to connect"},
        {"ftp://127.0.0.1/init", 0, "is no address"},
        {"", 0, "is no address"},
        {"ws://127.0.0.1/init", 0, "Protocol \"ws\" not supported"},
    };
    for (const Case& wrong : cases) {
        const HttpReply reply = Reply(Http::Get(wrong.url));
        EXPECT_FALSE(reply.IsOk());
        EXPECT_EQ(reply.status, wrong.status) << wrong.url;
        EXPECT_THAT(reply.error, HasSubstr(wrong.error)) << wrong.url;
    }
    // A redirect is followed: the caller sees the answer of "/init", not the status 302.
    EXPECT_EQ(Reply(Http::Get(address + "/moved")).text, "{\"env\":\"test\"}");

    // Must come after the cases above, one of which needs the certificate to be unknown still.
    Certificates::Trust(TestCertificate::certificate);
    EXPECT_TRUE(Reply(Http::Get(enciphered.server.Address("https") + "/init")).IsOk());
}

TEST_F(HttpTest, texts_forms_and_large_files_are_uploaded) {
    Office office;
    const std::string url = office.server.Address("http") + "/init";
    std::string log(7'340'032, '\0');
    // The squares cut to one byte run 0, 1, 4, 9 and so on, and 16 * 16 gives 0 again. So the body
    // holds zeros and bytes above 127, and would show if it were handled as text that ends at a
    // zero.
    for (std::size_t i = 0; i < log.size(); ++i) log[i] = static_cast<char>(i * i);

    ASSERT_TRUE(Reply(Http::Post(url, log, {{"Content-Type", "text/plain"}})).IsOk());
    EXPECT_EQ(office.last.method, "POST");
    EXPECT_EQ(HeaderValue(office.last.headers, "content-type"), "text/plain");
    // Compared with == inside EXPECT_TRUE, so that a failure doesn't print 7 megabytes.
    EXPECT_TRUE(office.last.body == log);

    ASSERT_TRUE(
        Reply(Http::PostForm(url, {{"file", log, "log_07-03-2025.gz"}, {"content", "it froze"}})).IsOk());
    EXPECT_THAT(std::string(HeaderValue(office.last.headers, "content-type")),
                testing::StartsWith("multipart/form-data; boundary="));
    const std::string& body = office.last.body;
    // The part with a file name carries it in its header, the plain one doesn't. They have to come
    // in the order in which they were given.
    const std::size_t file = body.find("name=\"file\"; filename=\"log_07-03-2025.gz\"");
    const std::size_t comment = body.find("name=\"content\"\r\n\r\nit froze\r\n");
    ASSERT_NE(file, body.npos);
    ASSERT_NE(comment, body.npos);
    EXPECT_LT(file, comment);
    EXPECT_TRUE(body.find(log) != body.npos);
}

TEST_F(HttpTest, an_answer_that_never_comes_is_given_up_by_the_games_clock) {
    Office office;
    RawServer silent;
    const std::string slow = office.server.Address("http") + "/later";
    // Three waits side by side: the usual limit of 10 seconds, one of 60, and one of 3 at a server
    // that never takes the line.
    const HttpResult usual = Http::Get(slow);
    const HttpResult patient = Http::Get(slow, {}, {.seconds = 60});
    const HttpResult unheard = Http::Get(silent.Address("http"), {}, {.seconds = 3});
    for (int second = 1; second < 10; ++second) {
        Frame(1);
        EXPECT_TRUE(usual.IsPending());
        // The limit counts as reached in the frame that completes it: pending after 1 and 2
        // seconds, given up after 3.
        EXPECT_EQ(unheard.IsPending(), second < 3);
    }
    Frame(1);
    EXPECT_EQ(usual.Value().error, "no answer within 10 seconds");
    EXPECT_EQ(unheard.Value().error, "no answer within 3 seconds");

    // After 10 seconds the patient request still waits, and it gets its answer although the other
    // one on the same path was given up.
    office.later.Complete({.text = "at last"});
    EXPECT_EQ(Reply(patient).text, "at last");
}

TEST_F(HttpTest, a_server_cuts_who_does_not_say_what_he_wants) {
    Office office;
    const RawCaller silent(office.server.Port());
    const RawCaller slow(office.server.Port());
    // The request breaks off within a header, so it is never complete. Having said something must
    // not spare this caller from being cut.
    slow.Write("GET /init HTTP/1.1\r\nHost: ");
    int seconds = 0;
    // Ends when both lines are cut. The count is the seconds on the stepped clock until the later
    // of the two.
    for (; !silent.HasHeard() || !slow.HasHeard(); ++seconds) Frame(1);
    EXPECT_GE(seconds, 10);
    EXPECT_EQ(office.last.path, "");
}

TEST_F(HttpTest, a_server_without_room_for_a_caller_rests_and_lets_him_in_later) {
    Office office;
    Frame(); // the sanitizers open a pipe when they first see a class
    // Connected before the limit is set, since the caller needs a socket of its own. The system
    // holds the connection until the server can take it.
    const RawCaller caller(office.server.Port());
    caller.Write("GET /init HTTP/1.1\r\n\r\n");
    const LogLines log;
    {
        // Ends with this block, so the limit is lifted as soon as the first line is in the log.
        const NoMoreFiles full;
        while (log.lines.empty()) Frame(0.1);
    }
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Too many open files")));
    Frame(0.1);
    // Files can be opened again, yet the server doesn't try at once: it is still resting. The
    // caller's request, written long before, is answered once the rest is over.
    EXPECT_FALSE(caller.HasHeard());
    while (!caller.HasHeard()) Frame(0.1);
    EXPECT_EQ(office.last.path, "/init");
}

TEST_F(HttpTest, a_cut_or_senseless_answer_is_an_error) {
    // A line closed without a word, a body of 4 bytes where 10 were promised, and a text that
    // isn't HTTP.
    for (const char* answer : {"", "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf", "nonsense\r\n\r\n"}) {
        RawServer server;
        const HttpResult result = Http::Get(server.Address("http"));
        // Frames of no length let the two sides exchange data without moving the clock, so the
        // error can't come from the time limit.
        Frame(0);
        server.Accept();
        server.Write(answer);
        server.Cut();
        Frame(0);
        EXPECT_FALSE(result.IsPending());
        EXPECT_FALSE(result.Value().IsOk()) << answer;
    }
}

TEST_F(HttpTest, an_answer_of_more_than_4_megabytes_has_failed_unless_the_caller_takes_more) {
    // 4 << 20 is 4,194,304 bytes. Exactly that many are still allowed, one more is not.
    constexpr std::size_t most = 4 << 20;
    struct Case {
        std::size_t size;
        HttpLimits limits;
        bool isOk;
    };
    Office office;
    for (const bool isPacked : {false, true}) {
        for (const Case& at : {Case{most, {}, true}, Case{most + 1, {}, false},
                               Case{most + 1, {.bytes = most + 1}, true}, Case{11, {.bytes = 10}, false}}) {
            const std::string text(at.size, 'x');
            // A result is completed once, so each round needs a fresh one. It is completed before
            // the request, and the server can answer within the frame.
            office.later = {};
            // Packed, millions of equal letters shrink to a few thousand bytes. The limit must
            // still hold for the unpacked size, or a small answer could fill the memory.
            office.later.Complete(isPacked ? WebAnswer{Bytes::Gzip(text), 200, {{"Content-Encoding", "gzip"}}}
                                           : WebAnswer{text});
            const HttpReply reply = Reply(Http::Get(office.server.Address("http") + "/later", {}, at.limits));
            EXPECT_EQ(reply.IsOk(), at.isOk) << at.size << reply.error;
            EXPECT_EQ(reply.text == text, at.isOk);
        }
    }
}

TEST_F(HttpTest, a_cancelled_request_ends_at_once_and_a_failing_handler_harms_no_other) {
    Office office;
    const std::string url = office.server.Address("http") + "/init";
    Asker asker;
    LogLines log;

    const HttpResult unsent = Http::Get(url);
    unsent.OnEnd().Add(&asker, &Asker::Answered);
    // Cancelled before a frame has run, so the request never reaches Init, as the empty path below
    // shows.
    unsent.Cancel();
    const HttpResult sent = Http::Get(office.server.Address("http") + "/later");
    sent.OnEnd().Add(&asker, &Asker::Answered);
    Frame();
    // By now the server has the request and waits on later. Completing it afterwards must not
    // reach the handler: each request is heard of once, as cancelled.
    sent.Cancel();
    Frame();
    office.later.Complete({.text = "too late"});
    Frame();
    EXPECT_THAT(asker.heard, ElementsAre("cancelled", "cancelled"));
    EXPECT_EQ(office.last.path, "");

    // The first handler throws. That goes to the log, and the handler of the next request is still
    // called.
    Http::Get(url).OnEnd().Add(&asker, &Asker::Fail);
    Http::Get(url).OnEnd().Add(&asker, &Asker::Answered);
    Frame();
    EXPECT_EQ(asker.heard.size(), 3u);
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("a broken screen")));
}

TEST_F(HttpTest, a_server_may_stop_itself_and_leaves_its_port_to_the_next) {
    struct Fleeting : Host {
        Own<WebServer> server = Make<WebServer>(WebServerSettings{});

        WebAnswer Stop(const WebRequest&) {
            // Destroys the server while it is calling this very handler. The answer returned below
            // has no line left to go out on, so the caller gets an error.
            server = nullptr;
            return {};
        }
        void StopForGuest(WebGuest&) { server = nullptr; }
    };
    Fleeting asked;
    const int port = asked.server->Port();
    // The port is taken while the first server lives. The same call succeeds further down, after
    // that server has stopped itself.
    EXPECT_ANY_THROW(WebServer({.port = port}));
    asked.server->Answer("/", &asked, &Fleeting::Stop);
    EXPECT_FALSE(Reply(Http::Get(asked.server->Address("http"))).IsOk());
    EXPECT_FALSE(asked.server);
    EXPECT_NO_THROW(WebServer({.port = port}));

    Fleeting visited;
    // The same from the other side: here the server goes while it greets a guest who comes over a
    // web socket.
    visited.server->OnGuest.Add(&visited, &Fleeting::StopForGuest);
    WebSocket socket({.url = visited.server->Address("ws")});
    Frame();
    EXPECT_FALSE(visited.server);
    EXPECT_FALSE(socket.IsOpen());
}

TEST(Url, is_taken_apart) {
    struct Case {
        const char* text;
        bool isEnciphered;
        const char* host;
        int port;
        const char* path;
        const char* query;
    };
    // The scheme may be in capitals and sets the port where none is given, 80 or 443. An empty
    // path becomes "/", the part from # on is dropped, a second ? belongs to the query, and an
    // IPv6 host loses its brackets.
    const Case cases[] = {
        {"http://game.example", false, "game.example", 80, "/", ""},
        {"WSS://game.example/table", true, "game.example", 443, "/table", ""},
        {"https://game.example:8443/a/b?c=d/e?f#g", true, "game.example", 8443, "/a/b", "c=d/e?f"},
        {"ws://[::1]:90?seat=2", false, "::1", 90, "/", "seat=2"},
        {"ws://[::1]", false, "::1", 80, "/", ""},
    };
    for (const Case& whole : cases) {
        const Url url = Url::Parse(whole.text);
        EXPECT_EQ(url.isEnciphered, whole.isEnciphered) << whole.text;
        EXPECT_EQ(url.host, whole.host) << whole.text;
        EXPECT_EQ(url.port, whole.port) << whole.text;
        EXPECT_EQ(url.path, whole.path) << whole.text;
        EXPECT_EQ(url.query, whole.query) << whole.text;
    }
    // A port must be a number from 1 to 65535. Spaces and line breaks are refused because they
    // would end the address within the request, and what follows would be read as a header.
    for (const char* text : {"", "game.example", "ftp://game.example", "http://", "http://a:b", "http://a:0",
                             "http://a:70000", "http://a b", "http://a/\r\nHost: b", "ws://[", "ws://[]"}) {
        EXPECT_THROW(Url::Parse(text), std::invalid_argument) << text;
    }
    EXPECT_EQ(Url::Encode("Ann & Éva_1~"), "Ann%20%26%20%C3%89va_1~");
    EXPECT_EQ(Url::Decode("Ann%20%26%20%C3%89va_1~"), "Ann & Éva_1~");
    // A % without two hex digits after it stays as it is, and + becomes a space.
    EXPECT_EQ(Url::Decode("100%+%2x%"), "100% %2x%");
}
