#pragma once
#include <cstdint>

enum class SettingsTabType : std::uint8_t { Options, Policies, Credits, Faq, Tos };

// A tab of the settings.
struct SettingsTabData {
    SettingsTabType type = SettingsTabType::Options;
};

// What the screen of the settings is for others.
class ISettingsTabs {
public:
    virtual ~ISettingsTabs() = default;
    virtual void TabButtonPress(SettingsTabType type) = 0;
};
