/*
 * Gives notes read from asset files the interface that the rest of the game expects. The template
 * holds title, body and data for both kinds of notes; the local kind adds settings, which live in
 * an asset of their own. The payload is built from the written properties when first asked for,
 * then kept.
 */
#pragma once
#include "game/data/config/RemoteNotificationSettings.h"
#include "game/social/reminders/notes/ScriptableNotificationSettings.h"

#include <utility>

// A note as a file in assets/config.
template<class Interface>
class NotificationAsset : public DataAsset, public Interface {
public:
    using DataAsset::DataAsset;
    using Payload = INotification::Payload;

    const std::string& Title() const override { return title; }
    const std::string& Body() const override { return body; }
    // An empty payload counts as not yet built, so it is built again at each call while it stays
    // empty. The reference points into the note and sees later changes by SetData.
    const Payload& Data() const override {
        if (setData.empty()) setData = RemoteNotificationSettings::PayloadOf(data);
        return setData;
    }
    // The written properties must go too: otherwise, after an empty payload was set, Data would
    // bring them back.
    void SetData(Payload newData) {
        setData = std::move(newData);
        data.clear();
    }

    void Fields(FieldList& f) override {
        f("title", title);
        f("body", body);
        f("data", data);
    }

private:
    std::string title;
    std::string body;
    std::vector<RemoteNotificationSettings::Property> data;
    mutable Payload setData; // the same, once it was asked for
};

class ScriptableNotification : public NotificationAsset<INotification> {
public:
    using NotificationAsset::NotificationAsset;
};

class ScriptableLocalNotification : public NotificationAsset<ILocalNotification> {
public:
    using NotificationAsset::NotificationAsset;

    static Ref<ScriptableLocalNotification> Load(std::string_view path) {
        return LoadData<ScriptableLocalNotification>(path);
    }

    SharedSettings Settings() const override { return settings ? settings->Settings() : SharedSettings(); }
    // Changes the settings asset, not this note, so other notes that hold the same asset are
    // affected too.
    void SetSettings(SharedSettings newSettings) override { settings->SetSettings(std::move(newSettings)); }

    void Fields(FieldList& f) override {
        // Without this call title, body and data would not be read.
        NotificationAsset::Fields(f);
        f("settings", settings);
    }

private:
    Ref<ScriptableNotificationSettings> settings;
};
