/*
 * Turns a note that holds text keys into one to be shown: title and body are looked up and
 * stripped of tags, the payload is copied, and the settings stay shared with the source.
 */
#include "game/social/reminders/notes/LocalNotification.h"

#include "game/social/reminders/TagUtility.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

// A phone shows tags as they are written.
std::string TextOf(const std::string& key) {
    return TagUtility::RemoveAllTags(LocalizationService::I->GetString(key));
}

}

LocalNotification LocalNotification::Localized(const ILocalNotification& notification) {
    return {TextOf(notification.Title()), TextOf(notification.Body()), notification.Data(),
            notification.Settings()};
}
