/*
 * Answers questions about consent from public fields. The two flags are set on their own and not
 * worked out from answers, so Clear leaves them as they are.
 */
#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IConsent.h"

#include <map>

// No form is shown on a desktop. Tests fill in its answers.
class DesktopConsent : public DesktopService, public IConsent {
public:
    std::map<std::string, std::string> answers;
    bool isGiven = true;
    bool isSaleRefused = false;

    std::optional<std::string> Read(const std::string& key) const override {
        const auto found = answers.find(key);
        // Nothing for an unknown key, which differs from an answer that is empty.
        return found == answers.end() ? std::nullopt : std::optional(found->second);
    }
    std::string Describe() const override {
        std::string text;
        // Sorted by key, one to a line: "a=1", then "b=0".
        for (const auto& [key, answer] : answers) text += key + "=" + answer + "\n";
        return text;
    }
    void Clear() override { answers.clear(); }

    bool IsGiven() const override { return isGiven; }
    bool IsSaleRefused() const override { return isSaleRefused; }
};
