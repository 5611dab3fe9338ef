#pragma once
#include <string>
#include <string_view>

// Where the team reads the logs that are sent to it: two chat services. The game comes without any of it.
// Whoever starts it sets it in the environment, where it is read at each sending.
struct ChatSettings {
    std::string token;   // PIPWRIGHT_CHAT_TOKEN, the first service's
    std::string channel; // PIPWRIGHT_CHAT_CHANNEL, the id of the channel for logs
    std::string address; // PIPWRIGHT_CHAT_ADDRESS, of its interface for programs, as "https://chat.example"
    std::string webhookUrl; // PIPWRIGHT_CHAT_WEBHOOK, the second service's

    static ChatSettings Read();

    // An answer or an error may repeat what was asked, and how. The log shows it without the token, and
    // without the host and the rest of the address: whoever knows that can post there.
    static std::string Hide(std::string text, std::string_view secret);
    static std::string HideAddress(std::string text, std::string_view address);
};
