/*
 * Checks what reaches the listeners of the log: lines with their secrets masked, whole or cut, and
 * undisturbed by a listener that misbehaves. The first test compares exact lines, while the second
 * builds nested messages and cuts them at each length. LogLines collects what is logged while it
 * exists, so each case makes a new one.
 */
#include "engine/text/Json.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

using testing::ElementsAre;

TEST(Log, masks_tokens_and_keys_before_a_line_goes_anywhere) {
    struct Case {
        std::string_view line;
        std::string_view logged;
    };
    // A name is hidden if it is, or ends in, a separate word "key" or "token": "userKey" and
    // "_key" are, "monkey", "turkey" and "tokens" are not. The whole value goes, be it a number,
    // list or object, and a text takes its place so that the JSON stays valid. In a cut line the
    // mask still gets its closing quote, escaped as deeply as the opening one. An empty token
    // stays as it is.
    const Case cases[] = {
        // addresses
        {"GET https://a.io/user/signin/facebook/EA/x=y-z?appId=12&token=abc&flow=b",
         "GET https://a.io/user/signin/facebook/***?appId=12&token=***&flow=b"},
        {"GET https://a.io/user/signin/guest/42", "GET https://a.io/user/signin/guest/***"},
        {"POST https://a.io/api/webhooks/12/a_b-c", "POST https://a.io/api/webhooks/12/***"},
        {"GET https://a.io/user/register/guest?avatarId=3&&token=a.b.c, later",
         "GET https://a.io/user/register/guest?avatarId=3&&token=*** later"},
        {"GET https://a.io/json?key=abc&monkey=d", "GET https://a.io/json?key=***&monkey=d"},
        {R"({"url":"https:\/\/a.io\/signin\/apple\/abc\/d?x=1\u0026token=abc\u0026y=2"})",
         R"({"url":"https:\/\/a.io\/signin\/apple\/***?x=1\u0026token=***\u0026y=2"})"},
        {R"({"url":"{\"a\":\"b.io/signin/gp/abc\"}"})", R"({"url":"{\"a\":\"b.io/signin/gp/***\"}"})"},

        // members
        {R"(CLIENT : {"msg":"buy","token":"a\"b\\","id":7})",
         R"(CLIENT : {"msg":"buy","token":"***","id":7})"},
        {R"({ "userKey" : "a", "key":["b",{"c":"]"}],"_key":12,"friendKey":"d"})",
         R"({ "userKey" : "***", "key":"***","_key":"***","friendKey":"***"})"},
        {R"({"challengerKey":"a","accessToken":"b","firebaseToken":"c"})",
         R"({"challengerKey":"***","accessToken":"***","firebaseToken":"***"})"},
        {R"({"ok":true,"upload_url":"https:\/\/a.io\/up\/abc"})", R"({"ok":true,"upload_url":"***"})"},
        {R"({"token":{"a":{"b":"}"}},"x":1})", R"({"token":"***","x":1})"},

        // JSON inside of JSON
        {R"({"data":"{\"token\":\"a\\\"b\\\\\",\"seat\":1}","key":"c"})",
         R"({"data":"{\"token\":\"***\",\"seat\":1}","key":"***"})"},
        {R"({"a":"{\"b\":\"{\\\"key\\\": \\\"c\\\",\\\"d\\\":2}\"}"})",
         R"({"a":"{\"b\":\"{\\\"key\\\": \\\"***\\\",\\\"d\\\":2}\"}"})"},
        {R"({"a":"{\"key\":5","b":6})", R"({"a":"{\"key\":\"***\"","b":6})"},

        // cut texts
        {R"({"seat":1,"token":"abc)", R"({"seat":1,"token":"***")"},
        {R"({"a":"{\"token\":\"abc\)", R"({"a":"{\"token\":\"***\")"},
        {R"({"token":{"a":"b)", R"({"token":"***")"},
        {R"(oken":"abc","seat":1})", R"(oken":"***","seat":1})"},
        {R"({"seat":1,"token":)", R"({"seat":1,"token":)"},

        // nothing to hide
        {R"({"token":"","tokens":5,"keys":"a","turkey":"b"} key: c, a/b, signin/guest, signin/)",
         R"({"token":"","tokens":5,"keys":"a","turkey":"b"} key: c, a/b, signin/guest, signin/)"},
        {":", ":"},
        {"", ""},
    };
    for (const Case& c : cases) {
        const LogLines log;
        Log::Write(Log::Level::Info, c.line);
        EXPECT_THAT(log.lines, ElementsAre(c.logged));
    }
}

TEST(Log, a_message_shows_no_token_however_deep_it_lies_or_is_cut) {
    // Thousands of lines follow, one for each length at each depth.
    Log::SetConsole(false);
    // Both secrets hold quotes, and the second a bracket inside a name, so the end of a value
    // cannot be found by looking for the next such sign.
    for (const Json& secret :
         {Json("SECRET \"S\" \\"), Json::Object().Add("a\"]", Json::List().Add("SECRET"))}) {
        std::string message = Json::Object().Add("seat", 1).Add("token", secret).Add("name", "Ana").Print();
        for (int depth = 0; depth < 4; ++depth) {
            // Each possible cut is tried, also those in the middle of an escape or of the secret.
            for (std::size_t length = 0; length <= message.size(); ++length) {
                const LogLines log;
                Log::Write(Log::Level::Info, message.substr(0, length));
                // Three letters are enough to fail, so a secret that is itself cut short is
                // noticed too.
                ASSERT_THAT(log.lines[0], testing::Not(testing::HasSubstr("SEC")))
                    << message.substr(0, length);
            }
            const LogLines log;
            Log::Write(Log::Level::Info, message);
            // What follows the secret must survive, and the line must still be JSON: masking may
            // take neither too much nor a needed quote.
            EXPECT_THAT(log.lines[0], testing::HasSubstr("Ana"));
            EXPECT_FALSE(Json::Parse(log.lines[0]).IsMissing()) << log.lines[0];
            // Wraps the printed message as a text in a new object, so its quotes are escaped once
            // more in each round.
            message = Json::Object().Add("data", message).Add("code", 0).Print();
        }
    }
}

TEST(Log, a_listener_that_fails_or_logs_itself_does_no_harm) {
    const int failing = Log::AddListener([](Log::Level, std::string_view) {
        Log::Error("The disk is full.");
        throw std::runtime_error("full");
    });
    const LogLines log;
    Log::Info("Round {}", 1);
    Log::RemoveListener(failing);
    Log::Info("Round {}", 2);
    // The line logged by the listener itself is not among these, and its exception does not keep
    // "Round 1" from the others.
    EXPECT_THAT(log.lines, ElementsAre("Round 1", "Round 2"));
}
