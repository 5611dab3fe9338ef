#pragma once
#include "engine/scene/Fields.h"

#include <chrono>
#include <functional>
#include <map>
#include <string>
#include <vector>

// An engager: a note that calls new players back, as the team or this version of the game has set it.
struct RemoteNotificationSettings {
    using Payload = std::map<std::string, std::string, std::less<>>;

    struct Property {
        std::string key;
        std::string value;

        void Fields(FieldList& f);
    };

    std::string title; // keys of texts
    std::string body;
    int interval =
        0; // seconds after the player's first sign-in; below 0 it waits for what happens in the game
    bool triggerOnLoseFocus = false;
    bool triggerAfterFirstMatch = false;
    bool triggerAfterTutorial = false;
    bool chainWithPrevious = false; // comes with the reward of the one before
    std::vector<Property> data;     // for the processors

    std::chrono::seconds Interval() const { return std::chrono::seconds(interval); }
    void SetInterval(std::chrono::seconds value) { interval = static_cast<int>(value.count()); }
    Payload Data() const { return PayloadOf(data); }
    void SetData(const Payload& payload);

    static Payload PayloadOf(const std::vector<Property>& data);

    void Fields(FieldList& f);
};
