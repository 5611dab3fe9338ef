/*
 * Groups fixed texts in nested structs that hold no data of their own, so they are used by their
 * full name, as in Constants::SceneName::Match, and no object is ever needed. The views point at
 * string literals and therefore stay valid as long as the program runs. A constant can be renamed
 * with the compiler's help, but a changed text has to be changed as well wherever the same name is
 * written outside C++. Several texts differ from the name of their constant, so take the value and
 * do not build it from the name.
 */
#pragma once
#include <string_view>

// Names that several parts of the game have to spell alike.
struct Constants {
    struct SceneName {
        static constexpr std::string_view BootstrapScene = "BootstrapScene";
        static constexpr std::string_view StartScene = "StartScene";
        // The one scene here whose text differs from its constant: a search for "Match" does not
        // lead to the scene, which is called "BoneGeneration".
        static constexpr std::string_view Match = "BoneGeneration";
        static constexpr std::string_view MainMenu = "MainMenu";
        static constexpr std::string_view Maintenance = "Maintenance";
        static constexpr std::string_view ForceUpdate = "ForceUpdate";
        static constexpr std::string_view OnboardingMainMenu = "OnboardingMainMenu";
    };

    // The sides of an experiment.
    struct ABTestValue {
        // All four are lower case, and string_view compares by case: "A" is not equal to the
        // constant A, which holds "a".
        static constexpr std::string_view Default = "default";
        static constexpr std::string_view A = "a";
        static constexpr std::string_view B = "b";
        static constexpr std::string_view C = "c";
    };

    struct SocketName {
        static constexpr std::string_view Main = "main";
        static constexpr std::string_view Game = "game";
    };

    struct Prefs {
        // Lower case, unlike SceneName::Maintenance, which holds "Maintenance". The two do not
        // compare equal and cannot stand in for each other.
        static constexpr std::string_view Maintenance = "maintenance";
    };

    struct ResourcesLocalization {
        // A path with its folder but without a file ending, like the paths of the windows below.
        static constexpr std::string_view Links = "Localization/LocalizationLinks";
    };

    // Where in the game an ad is seen.
    struct AdPlacement {
        struct Banner {
            // The text is "GameBanner" and has nothing of the constant's name in it.
            static constexpr std::string_view LegacyPlacement = "GameBanner";
            // Not the text of SceneName::Match: this one is "Match", the scene is
            // "BoneGeneration".
            static constexpr std::string_view Match = "Match";
        };
        // In this group each text is spelled exactly like its constant.
        struct Rewarded {
            static constexpr std::string_view Debug = "Debug";
            static constexpr std::string_view OnlineMatchStart = "OnlineMatchStart";
            static constexpr std::string_view LeaverMatchLow = "LeaverMatchLow";
            static constexpr std::string_view LeaverMatchHigh = "LeaverMatchHigh";
            // Ends in the plural Results, while RefundMatchResult and ScratcherMatchResult below
            // have the singular; a name typed by hand with the wrong ending matches none of them.
            static constexpr std::string_view VideoChipsMatchResults = "VideoChipsMatchResults";
            static constexpr std::string_view OnlineNextMatch = "OnlineNextMatch";
            static constexpr std::string_view RoundSummary = "RoundSummary";
            static constexpr std::string_view BeforeMatchmakingSpinwheel = "BeforeMatchmakingSpinwheel";
            // ResourcesUi has a constant of the same name for the window, with the text
            // "UI/FreeChipsRouletteView". The placement has no folder before it, so the outer
            // struct decides which one is meant.
            static constexpr std::string_view FreeChipsRouletteView = "FreeChipsRouletteView";
            static constexpr std::string_view RefundMatchResult = "RefundMatchResult";
            static constexpr std::string_view ScratcherMatchResult = "ScratcherMatchResult";
        };
    };

    // The views of windows.
    struct ResourcesUi {
        // The paths are "UI/" and the name of the constant, except for the two that end in
        // _android, ForceUpdate and SubscribeBanner.
        static constexpr std::string_view DebugMatchInfoView = "UI/DebugMatchInfoView";
        static constexpr std::string_view NoAdsUpsell = "UI/NoAdsUpsell";
        // The ending is _android in the text but Android in the constant, here and in the next
        // line. Only these two have such an ending; the lifetime views have none.
        static constexpr std::string_view NoAdsUpsellAndroid = "UI/NoAdsUpsell_android";
        static constexpr std::string_view NoAdsUpsellTrialAndroid = "UI/NoAdsUpsellTrial_android";
        static constexpr std::string_view NoAdsUpsellLifetime = "UI/NoAdsUpsellLifetime";
        static constexpr std::string_view NoAdsUpsellTwoLifetime = "UI/NoAdsUpsellTwoLifetime";
        // The path ends in View although the constant does not. SceneName::ForceUpdate is the
        // scene, with the plain text "ForceUpdate".
        static constexpr std::string_view ForceUpdate = "UI/ForceUpdateView";
        static constexpr std::string_view PolicyTermsServicesSimpleTextView =
            "UI/PolicyTermsServicesSimpleTextView";
        static constexpr std::string_view NoAdsBanner = "UI/NoAdsBanner";
        // The only path here that begins with "Prefab/UI/", so putting "UI/" before the name would
        // not give it.
        static constexpr std::string_view SubscribeBanner = "Prefab/UI/SubscribeBanner";
        static constexpr std::string_view NeedChipsUpsell = "UI/NeedChipsUpsell";
        static constexpr std::string_view OnboardingMainMenuView = "UI/OnboardingMainMenuView";
        static constexpr std::string_view AllFiveOnboardingDialogView = "UI/AllFiveOnboardingDialogView";
        static constexpr std::string_view AllFiveTutorialMenuView = "UI/AllFiveTutorialMenuView";
        static constexpr std::string_view DrawFirstTutorialView = "UI/DrawFirstTutorialView";
        static constexpr std::string_view DrawTutorialMenuView = "UI/DrawTutorialMenuView";
        static constexpr std::string_view DrawSecondTutorialView = "UI/DrawSecondTutorialView";
        // The steps are counted in words, from First to Fifth here and up to Second for Draw, so a
        // loop cannot make these names from a number.
        static constexpr std::string_view BlockFirstTutorialView = "UI/BlockFirstTutorialView";
        static constexpr std::string_view BlockSecondTutorialView = "UI/BlockSecondTutorialView";
        static constexpr std::string_view BlockThirdTutorialView = "UI/BlockThirdTutorialView";
        static constexpr std::string_view BlockFourthTutorialView = "UI/BlockFourthTutorialView";
        static constexpr std::string_view BlockFifthTutorialView = "UI/BlockFifthTutorialView";
        static constexpr std::string_view BlockTutorialMenuView = "UI/BlockTutorialMenuView";
        static constexpr std::string_view VipStatusUpsellView = "UI/VipStatusUpsellView";
        static constexpr std::string_view BeforeFirstInterstitialView = "UI/BeforeFirstInterstitialView";
        static constexpr std::string_view AfterSecondInterstitialView = "UI/AfterSecondInterstitialView";
        static constexpr std::string_view EarnedXpView = "UI/EarnedXpView";
        static constexpr std::string_view DailyMissionsView = "UI/DailyMissionsView";
        static constexpr std::string_view RateUsView = "UI/RateUsView";
        static constexpr std::string_view SendToChatWebhookView = "UI/SendToChatWebhookView";
        static constexpr std::string_view TodayLiveOpsView = "UI/TodayLiveOpsView";
        static constexpr std::string_view EarnedLiveOpsView = "UI/EarnedLiveOpsView";
        static constexpr std::string_view FlyingCurrencyView = "UI/FlyingCurrencyView";
        // Three choices make eight views: Win or Lose, 2 or 4, with or without Bonus. Lose, 4 and
        // Bonus together give "UI/RoundSummaryLose4BonusView". A new choice has to be added for
        // all combinations that can occur.
        static constexpr std::string_view RoundSummaryWin2BonusView = "UI/RoundSummaryWin2BonusView";
        static constexpr std::string_view RoundSummaryLose2BonusView = "UI/RoundSummaryLose2BonusView";
        static constexpr std::string_view RoundSummaryWin4BonusView = "UI/RoundSummaryWin4BonusView";
        static constexpr std::string_view RoundSummaryLose4BonusView = "UI/RoundSummaryLose4BonusView";
        static constexpr std::string_view RoundSummaryWin4View = "UI/RoundSummaryWin4View";
        static constexpr std::string_view RoundSummaryLose4View = "UI/RoundSummaryLose4View";
        static constexpr std::string_view RoundSummaryWin2View = "UI/RoundSummaryWin2View";
        static constexpr std::string_view RoundSummaryLose2View = "UI/RoundSummaryLose2View";
        static constexpr std::string_view BeforeMatchmakingSpinwheelView =
            "UI/BeforeMatchmakingSpinwheelView";
        static constexpr std::string_view FreeChipsRouletteView = "UI/FreeChipsRouletteView";
        static constexpr std::string_view ScratcherMinigameView = "UI/ScratcherMinigameView";
        static constexpr std::string_view ScratcherMatchResultView = "UI/ScratcherMatchResultView";
    };
};
