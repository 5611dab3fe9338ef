#include "engine/scene/Scenes.h"
#include "engine/text/Bytes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TextField.h"
#include "game/core/WindowServices.h"
#include "game/diagnostics/logs/ChatWebhook.h"
#include "game/diagnostics/logs/OneSessionLogsHandler.h"
#include "game/diagnostics/logs/SendToChatServiceView.h"
#include "game/diagnostics/logs/SendToChatWebhookView.h"
#include "game/ui/GlobalWindowManager.h"
#include "game/ui/windows/WindowService.h"
#include "tests/LogLines.h"
#include "tests/game/net/OnlinePlayer.h"

#include <cstdlib>
#include <gmock/gmock.h>

using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// The team's two chat services, which keep what they are sent.
struct ChatServices : Host {
    // Must stay above place, whose initial value asks the server for its address; members are made
    // in the order they are declared.
    WebServer server{WebServerSettings{}};
    WebRequest asked, uploaded, completed, posted;
    std::string place =
        R"({"ok":true,"upload_url":")" + server.Address("http") + R"(/up/place-1","file_id":"F1"})";
    // A test changes this to make the upload step fail.
    int uploadStatus = 200;

    ChatServices() {
        server.Answer("/api/files.getUploadURLExternal", this, &ChatServices::GivePlace);
        server.Answer("/up/place-1", this, &ChatServices::TakeFile);
        server.Answer("/api/files.completeUploadExternal", this, &ChatServices::Complete);
        // The webhook's address below ends in 12/hook-secret, so this route has to take longer
        // paths that begin with it.
        server.Answer("/api/webhooks/", this, &ChatServices::TakePost);
        // The settings are read from the environment of the whole process, so the last argument,
        // 1, replaces whatever stood there before.
        setenv("PIPWRIGHT_CHAT_TOKEN", "bot-secret", 1);
        setenv("PIPWRIGHT_CHAT_CHANNEL", "C0LOGS", 1);
        setenv("PIPWRIGHT_CHAT_ADDRESS", server.Address("http").c_str(), 1);
        setenv("PIPWRIGHT_CHAT_WEBHOOK", (server.Address("http") + "/api/webhooks/12/hook-secret").c_str(),
               1);
    }
    ~ChatServices() override {
        // Clears the settings again, since later tests in the same process would otherwise find
        // them, above all the one that sends without settings.
        for (const char* name : {"TOKEN", "CHANNEL", "ADDRESS", "WEBHOOK"})
            unsetenv(fmt::format("PIPWRIGHT_CHAT_{}", name).c_str());
    }

    // The comma keeps the request first and then gives the answer, as in the handlers below.
    WebAnswer GivePlace(const WebRequest& request) { return asked = request, WebAnswer{place}; }
    // They repeat what they were asked with, as many servers do in an error.
    WebAnswer TakeFile(const WebRequest& request) {
        return uploaded = request, WebAnswer{"POST " + request.path, uploadStatus};
    }
    // Refuses with the token in its error text. The sender logs that error, so the token must be
    // hidden there.
    WebAnswer Complete(const WebRequest& request) {
        return completed = request, WebAnswer{R"({"ok":false,"error":"no channel for bot-secret"})"};
    }
    WebAnswer TakePost(const WebRequest& request) {
        return posted = request, WebAnswer{"Cannot POST " + request.path, 404};
    }
};

struct SendLogsTest : OnlinePlayer {
    LogLines log;
    Own<OneSessionLogsHandler> handler;

    SendLogsTest() {
        Log::SetConsole(false);
        ShowDialogs();
        Clock::SetZone("UTC");
        // It is 14:30 on 7 March 2025, which gives the title 07-03-2025_14-30. The clock is set
        // before the handler is made, so that the log file is named after the same day.
        Clock::SetUtc(Clock::Utc{std::chrono::sys_days{std::chrono::year{2025} / 3 / 7}} +
                      std::chrono::minutes(14 * 60 + 30));
        AddWindowServices(network, data);
        handler = Make<OneSessionLogsHandler>();
    }

    void Send(const SceneObject& window, const std::string& comment) {
        window.Find("card/extra/comment")->Get<TextField>()->SetValue(comment);
        window.Find("card/buttons/send")->Get<Button>()->Click();
    }
    // Opens the window through the window service, as the panel does, fills in the comment and
    // sends. The requests are still on their way when it returns, so callers wait before they
    // look.
    Ref<SendLogsView> SendFromPanel(const std::string& comment) {
        Services::Get<WindowService>()->ShowSendToChatWebhookView(handler.get());
        const Ref<SendLogsView> window = Scenes::Find<SendLogsView>();
        Send(window->Object(), comment);
        return window;
    }
};

// "secret" covers the bot's token, the webhook's address and the host secret.test at once;
// "place-1" is the end of the upload address, which is as good as a password.
const auto hasNoSecret = AllOf(Not(HasSubstr("token-of-ana")), Not(HasSubstr("key-of-ana")),
                               Not(HasSubstr("secret")), Not(HasSubstr("place-1")));

}

TEST_F(SendLogsTest, both_services_get_the_log_of_the_session_without_its_secrets) {
    SignIn();
    // Gets a token into the log, which must come out as asterisks. Without it, finding no secret
    // would prove nothing.
    network.AppendMainServer("token-of-ana", true);
    Wait(0.2);
    ChatServices chat;
    // Read before sending, because sending adds lines of its own to the log. That is why the
    // upload is only expected to start with this text.
    const std::string content = *Files::Read(handler->LogFilePath());
    EXPECT_THAT(content, AllOf(HasSubstr("***"), hasNoSecret)) << "there was something to hide";

    SendFromPanel("The last tile \"fell\"");
    Wait(1);
    // The form's length field stands alone between a blank line and a line end, and must be the
    // size of what was really uploaded.
    EXPECT_THAT(chat.asked.body, AllOf(HasSubstr("07-03-2025_14-30.txt"),
                                       HasSubstr(fmt::format("\r\n\r\n{}\r\n", chat.uploaded.body.size()))));
    EXPECT_EQ(HeaderValue(chat.asked.headers, "Authorization"), "Bearer bot-secret");
    EXPECT_THAT(chat.uploaded.body, AllOf(testing::StartsWith(content), hasNoSecret));
    // The upload address is enough by itself, so the bot's token must not go along with the file.
    EXPECT_EQ(HeaderValue(chat.uploaded.headers, "Authorization"), "");
    EXPECT_EQ(chat.completed.body,
              R"({"files":[{"id":"F1","title":"07-03-2025_14-30"}],"channel_id":"C0LOGS",)"
              R"("initial_comment":"The last tile \"fell\""})");
    EXPECT_THAT(chat.posted.body, AllOf(HasSubstr(R"(name="file"; filename="log_07-03-2025.txt")"),
                                        HasSubstr(content), HasSubstr("The last tile"), hasNoSecret));
    // Completion was refused and the post got a 404, so both ways log an error, and neither may
    // tell a secret.
    EXPECT_THAT(log.lines, AllOf(Contains(HasSubstr("Error during file upload")),
                                 Contains(HasSubstr("not sent through the webhook")), Each(hasNoSecret)));
}

TEST_F(SendLogsTest, only_a_large_log_is_packed) {
    ChatServices chat;
    const std::filesystem::path file = handler->LogFilePath();
    // A file of exactly the limit still goes as it is; one byte more is packed.
    Files::Write(file, std::string(ChatWebhook::ChatWebhookFileSizeLimit, 'a'));
    EXPECT_FALSE(ChatWebhook::CheckLogFileSize(file));
    const std::string content(ChatWebhook::ChatWebhookFileSizeLimit + 1, 'b');
    Files::Write(file, content);
    ChatWebhook::SendFileToChatWebhook(file, file.filename(), "");
    Wait(1);
    const std::string& body = chat.posted.body;
    EXPECT_THAT(body, AllOf(HasSubstr("log_07-03-2025.gz"), Not(HasSubstr(R"(name="content")"))));
    // The file's bytes lie between the first blank line, four characters long, and the last line
    // end before a boundary. Searching from the back keeps packed bytes that look like a boundary
    // from ending it early.
    const std::size_t begin = body.find("\r\n\r\n") + 4;
    const std::string packed = body.substr(begin, body.rfind("\r\n--") - begin);
    EXPECT_EQ(Bytes::Gunzip(packed, 8 << 20), content);
}

TEST_F(SendLogsTest, an_upload_ends_where_a_step_fails) {
    ChatServices chat;
    // First the upload itself fails, so the completion must not be asked for.
    chat.uploadStatus = 500;
    SendFromPanel("");
    Wait(1);
    EXPECT_THAT(chat.posted.body, Not(HasSubstr(R"(name="content")")));
    EXPECT_THAT(log.lines, Contains(HasSubstr("UploadContent: Failed to upload content. Error: ")));
    // Now the answer lacks the file's id. The upload kept from the first round is cleared, so that
    // an empty path proves none was tried; the completion must be empty from both rounds.
    chat.place = R"({"ok":true,"upload_url":"http://127.0.0.1/"})";
    chat.uploaded = {};
    SendFromPanel("");
    Wait(1);
    EXPECT_THAT(log.lines, Contains(HasSubstr("Upload URL or File ID is missing in response")));
    EXPECT_EQ(chat.uploaded.path + chat.completed.path, "");
    EXPECT_THAT(log.lines, Each(hasNoSecret));
}

TEST_F(SendLogsTest, an_error_does_not_tell_the_addresses) {
    ChatServices chat;
    // Replaces the addresses set by chat. Names under .test do not resolve, and the second lacks
    // even its scheme, so both requests fail before any server answers, and the errors must not
    // repeat the host.
    setenv("PIPWRIGHT_CHAT_ADDRESS", "http://secret.test", 1);
    setenv("PIPWRIGHT_CHAT_WEBHOOK", "secret.test", 1);
    SendFromPanel("");
    Wait(1);
    EXPECT_THAT(log.lines, AllOf(Contains(HasSubstr("Failed to get upload URL. Error: ")),
                                 Contains(HasSubstr("not sent through the webhook")), Each(hasNoSecret)));
}

// No ChatServices is made here, so the settings are missing. Both ways must say so, and the upload
// must not begin.
TEST_F(SendLogsTest, without_settings_nothing_is_sent) {
    SendFromPanel("");
    Wait(1);
    EXPECT_THAT(log.lines, AllOf(Contains(HasSubstr("not sent to the chat service")),
                                 Contains(HasSubstr("not sent through the webhook"))));
    EXPECT_THAT(log.lines, Not(Contains(HasSubstr("Starting file upload"))));
}

TEST_F(SendLogsTest, the_window_is_in_front_until_it_has_sent_and_goes_a_second_later) {
    const Ref<Canvas> canvas = Scenes::Find<GlobalWindowManager>()->Object().Get<Canvas>();
    const int order = canvas->order;
    Bundle bundle;
    // The window gets a plain reference; the fixture still owns the handler and must outlive it.
    bundle.Put("logsHandler", Ref<ILogsHandler>(handler.get()));
    const Ref<SendToChatServiceView> window =
        Template::Load("UI/SendToChatServiceView")->Create(&canvas->Object()).Get<SendToChatServiceView>();
    window->Create(bundle);
    window->Show();
    EXPECT_EQ(canvas->order, 10000);
    Send(window->Object(), "");
    // Without settings the sending ends at once, so the canvas is back in its old order right
    // after the click.
    EXPECT_EQ(canvas->order, order);
    EXPECT_FALSE(window->Object().Find("card/buttons/send")->Get<Button>()->isInteractable);
    Wait(0.9);
    EXPECT_TRUE(window);
    // Makes 1.5 seconds since the click, past the one second the window stays.
    Wait(0.6);
    EXPECT_FALSE(window);
}
