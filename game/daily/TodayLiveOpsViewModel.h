/*
 * Gives the window of the day's bonus its words and its remaining time. The model does the work,
 * and the host wraps it so that a bundle can carry it to the view. Most short texts are looked up
 * when they are asked for, while the bonus's own two are kept from the constructor.
 */
#pragma once
#include "game/daily/LiveOpsKeys.h"
#include "game/ui/texts/LocalizationService.h"

#include <string>

// What the bonus of the day gives, and until when.
class TodayLiveOpsModel : public LiveOpsKeys {
public:
    static constexpr std::string_view ForALimitedTimeKey = "for_a_limited_time_earn";
    static constexpr std::string_view EveryMatchKey = "every_match";
    static constexpr std::string_view EventEndsInKey = "event_ends_at";

    TodayLiveOpsModel(const LocalizationService& localizationService, LiveOpsData::Type type,
                      Clock::Ticks timer);

    LiveOpsData::Type Type() const { return type; }
    std::string TxtSpecialEvent() const;
    std::string TxtForALimitedTime() const { return localizationService.GetString(ForALimitedTimeKey); }
    // The value shown is the bonus's description, not a number. The reference is good only while
    // the model lives.
    const std::string& TxtBonusValue() const { return BonusDescription; }
    std::string TxtEveryMatch() const { return localizationService.GetString(EveryMatchKey); }
    // Returns the localized text, not the key; the view fills in the time itself.
    std::string EventEndsAtKey() const { return localizationService.GetString(EventEndsInKey); }
    Clock::Ticks Timer() const { return timer; }

private:
    std::string BonusHeader;
    std::string BonusDescription;
    // Not owned: the service must live as long as the model, which asks it at each call.
    const LocalizationService& localizationService;
    const LiveOpsData::Type type;
    const Clock::Ticks timer; // left when the window opened
};

class TodayLiveOpsViewModel : public Host {
public:
    explicit TodayLiveOpsViewModel(TodayLiveOpsModel model) : model(std::move(model)) {}

    LiveOpsData::Type Type() const { return model.Type(); }
    std::string TxtSpecialEvent() const { return model.TxtSpecialEvent(); }
    std::string TxtForALimitedTime() const { return model.TxtForALimitedTime(); }
    std::string TxtBonusValue() const { return model.TxtBonusValue(); }
    std::string TxtEveryMatch() const { return model.TxtEveryMatch(); }
    // A text with a place for the time that is left.
    std::string EventEndsAtKey() const { return model.EventEndsAtKey(); }
    // A length of time that does not shrink by itself, so the view adds it to the present time as
    // soon as it opens.
    Clock::Ticks Timer() const { return model.Timer(); }

private:
    const TodayLiveOpsModel model;
};
