#pragma once
#include "engine/scene/Fields.h"

#include <string>
#include <vector>

// A note that calls new players back some time after they have left.
struct RemoteNotificationSettings {
    struct Property {
        std::string key;
        std::string value;

        void Fields(FieldList& f);
    };

    std::string title;
    std::string body;
    int interval = 0; // seconds
    bool triggerOnLoseFocus = false;
    bool triggerAfterFirstMatch = false;
    bool triggerAfterTutorial = false;
    bool chainWithPrevious = false;
    std::vector<Property> data;

    void Fields(FieldList& f);
};
