#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

// Sends log files to the team's other chat service, large ones packed. Nobody waits for it: the log tells how
// it ended.
class ChatWebhook {
public:
    static constexpr std::uintmax_t ChatWebhookFileSizeLimit = 7 << 20; // bytes
    static constexpr std::string_view CompressExtension = ".gz";

    static void SendFileToChatWebhook(std::filesystem::path filePath, std::filesystem::path fileName,
                                      const std::string& comment);
    // Whether the file is too large, and lies packed beside itself now.
    static bool CheckLogFileSize(const std::filesystem::path& filePath);
};
