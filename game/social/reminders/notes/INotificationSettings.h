/*
 * Describes how a note looks on each platform and when it is due. The looks are plain data with
 * defaults; the interfaces hand them and the trigger out by reference, so callers change them in
 * place. Code that knows only the base interface can still read the id and reach the trigger.
 */
#pragma once
#include "engine/draw/Color.h"
#include "game/basics/SerializableNullable.h"
#include "game/social/reminders/notes/NotificationId.h"
#include "game/social/reminders/notes/NotificationTrigger.h"

#include <cstdint>
#include <string>

using NullableColor = SerializableNullable<Color>;

enum class AndroidGroupAlertBehaviours : std::uint8_t {
    GroupAlertAll,
    GroupAlertSummary,
    GroupAlertChildren
};
// BigTextStyle needs its explicit 2; counted on from None it would be 1.
enum class AndroidNotificationStyle : std::uint8_t { None = 0, BigTextStyle = 2 };
// The order makes the values add up: Badge is 1, Sound 2 and Alert 4, so BadgeAlert is 5 and
// BadgeSoundAlert 7. An entry put in between would break this.
enum class iOSPresentationOption : std::uint8_t {
    None,
    Badge,
    Sound,
    BadgeSound,
    Alert,
    BadgeAlert,
    SoundAlert,
    BadgeSoundAlert,
};

// How a note looks, and what it does, on an Android phone.
struct AndroidLook {
    // Stays -1 until set, which makes an id that is not valid.
    int Id = NotificationId::none;
    std::string ChannelId = "DefaultGameChannel";
    AndroidGroupAlertBehaviours GroupAlertBehaviour = AndroidGroupAlertBehaviours::GroupAlertAll;
    bool GroupSummary = false;
    std::string Group;
    bool UsesStopwatch = false;
    bool ShouldAutoCancel = false;
    int Number = 0;
    std::string SortKey;
    NullableColor Color;
    AndroidNotificationStyle Style = AndroidNotificationStyle::None;
    std::string SmallIcon;
    std::string LargeIcon;

    void Fields(FieldList& f);
};

// And on an iPhone.
struct IosLook {
    std::string Identifier;
    std::string Subtitle;
    bool ShowInForeground = false;
    iOSPresentationOption ForegroundPresentationOption = iOSPresentationOption::None;
    int Badge = NotificationId::none;

    void Fields(FieldList& f);
};

// How and when a phone shows a note.
class INotificationSettings {
public:
    virtual ~INotificationSettings() = default;

    virtual ::NotificationId NotificationId() const = 0;
    virtual bool IsRemote() const { return false; } // sent by the team
    virtual NotificationTrigger& Trigger() = 0;
};

// Virtual, like its iOS counterpart, so that a class with both has a single base; otherwise
// converting it to INotificationSettings would be ambiguous.
class IAndroidNotificationSettings : public virtual INotificationSettings {
public:
    virtual AndroidLook& Android() = 0;
};

class IIosNotificationSettings : public virtual INotificationSettings {
public:
    virtual IosLook& Ios() = 0;
};
