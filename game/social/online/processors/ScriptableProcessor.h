#pragma once
#include "engine/scene/Classes.h"
#include "game/social/online/links/ILinkProcessor.h"
#include "game/social/online/pushes/INotificationProcessor.h"

#include <string>

// Knows one kind of link and push message, and does what they ask for. It lives for the whole run, so what
// has to wait for a screen, or for the sign-in, outlives scenes and restarts.
class ScriptableProcessor : public DataAsset, public ILinkProcessor, public INotificationProcessor {
public:
    using DataAsset::DataAsset;

    static Ref<ScriptableProcessor> Load(std::string_view path) {
        return LoadData<ScriptableProcessor>(path);
    }

    int Priority() const override { return priority; }
    const std::string& Pattern() const override { return pattern; }
    // Whether it has offered the player what a message brings, and he has not taken it yet.
    virtual bool HasToBeTaken(const INotification&) const { return false; }

    // The game has begun anew. It offers again what the player has not taken before the end of the last one.
    virtual void Resume() {}

    void Fields(FieldList& f) override {
        f("priority", priority);
        f("pattern", pattern);
    }

protected:
    explicit ScriptableProcessor(std::string_view path, int priority) : DataAsset(path), priority(priority) {}

private:
    int priority = 0;
    std::string pattern;
};
