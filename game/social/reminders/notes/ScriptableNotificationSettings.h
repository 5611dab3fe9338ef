#pragma once
#include "engine/scene/Classes.h"
#include "game/social/reminders/notes/ILocalNotification.h"
#include "game/social/reminders/notes/NotificationSettings.h"

#include <utility>

// Settings that notes share, as a file in assets/config.
class ScriptableNotificationSettings : public DataAsset {
public:
    using DataAsset::DataAsset;
    using SharedSettings = ILocalNotification::SharedSettings;

    static Ref<ScriptableNotificationSettings> Load(std::string_view path) {
        return LoadData<ScriptableNotificationSettings>(path);
    }

    const NotificationSettings& Written() const { return *written; }
    SharedSettings Settings() const { return cached ? cached : written; }
    // For all notes that share them, in place of what is written.
    void SetSettings(SharedSettings settings) { cached = std::move(settings); }

    void Fields(FieldList& f) override { written->Fields(f); }

private:
    const std::shared_ptr<NotificationSettings> written = std::make_shared<NotificationSettings>();
    SharedSettings cached;
};
