/*
 * Splits the words of a bonus window into a model, which makes them, and a host around it, which a
 * bundle can carry to the view. The model takes its numbers in the constructor and keeps only the
 * printed result. The host adds nothing of its own and passes each question on.
 */
#pragma once
#include "game/daily/LiveOpsKeys.h"
#include "game/ui/texts/LocalizationService.h"

#include <string>

// What a bonus has added to a prize.
class EarnedLiveOpsModel : public LiveOpsKeys {
public:
    static constexpr std::string_view RewardEarnedKey = "reward_earned";
    static constexpr std::string_view ClaimKey = "claim";
    static constexpr std::string_view PlusXPKey = "plus_some_xp";
    static constexpr std::string_view PlusChipsKey = "plus_some_chips";
    static constexpr std::string_view PlusGoldBonesChipsKey = "plus_some_goldbones_some_chips";

    // A new level brings gold bones, and chips besides.
    EarnedLiveOpsModel(const LocalizationService& localizationService, LiveOpsData::Type type, int value,
                       int additionalValue);

    LiveOpsData::Type Type() const { return type; }
    std::string TxtSpecialEvent() const;
    std::string TxtRewardEarned() const { return localizationService.GetString(RewardEarnedKey); }
    // A reference into the model, so it lasts only as long as the model does; the host's method of
    // this name returns a copy.
    const std::string& TxtBonusValue() const { return bonusValue; }
    std::string TxtClaim() const { return localizationService.GetString(ClaimKey); }

private:
    std::string PrintValue(int value, int additionalValue) const;

    // Held by reference and used at each later call, so the service must outlive the model and the
    // host that holds it.
    const LocalizationService& localizationService;
    const LiveOpsData::Type type;
    std::string bonusHeader;
    std::string bonusValue;
};

class EarnedLiveOpsViewModel : public Host {
public:
    // Takes the model by value and moves it in; from then on it is const and cannot change under
    // the view.
    explicit EarnedLiveOpsViewModel(EarnedLiveOpsModel model) : model(std::move(model)) {}

    LiveOpsData::Type Type() const { return model.Type(); }
    std::string TxtSpecialEvent() const { return model.TxtSpecialEvent(); }
    std::string TxtRewardEarned() const { return model.TxtRewardEarned(); }
    std::string TxtBonusValue() const { return model.TxtBonusValue(); }
    std::string TxtClaim() const { return model.TxtClaim(); }

private:
    const EarnedLiveOpsModel model;
};
