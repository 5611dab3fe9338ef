/*
 * Brings a whole game up to a known moment, with scripted server replies, so that a test can look
 * at what stands open in the menu. StartGame has to come first: it fills the replies, sets the
 * clock, begins as Ana and lets the game run. After that Open, TextOf and IsOfferOpen read the
 * live scene, and Close makes room for whatever is waiting next.
 */
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Window.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/WindowService.h"
#include "tests/game/core/RunningGame.h"

#include <fmt/format.h>

// Ana starts the game at noon, on a day that has something for her.
struct DayInMenu : RunningGame {
    static constexpr const char* missions =
        R"({"code":0,"data":[{"type":0,"progress":3,"goal":5,"isClaimed":false,"reward":{"dominoChipsAmount":100}},)"
        R"({"type":1,"progress":1,"goal":1,"isClaimed":true,"reward":{"dominoChipsAmount":1500}},)"
        R"({"type":2,"progress":0,"goal":500,"isClaimed":false,"reward":{"dominoChipsAmount":300}}]})";
    static constexpr const char* bonus =
        R"({"code":0,"bonusLever":{"type":"4","startAt":"2026-03-14T00:00:00+00:00","endAt":"2026-03-14T20:00:00+00:00"}})";
    static constexpr const char* noReply = "";

    // A reply that is lost never comes.
    void StartGame(int level, const char* bonusReply = bonus, const char* missionsReply = missions) {
        // The replies and the clock are set before BeginAsAna, so that nothing asked during the
        // start meets an old answer or another day.
        server.replies["profile"].Set("level", level).Set("starterPack", 1);
        server.replies["bonusLever"] = Json::Parse(bonusReply);
        server.replies["dailyMissions"] = Json::Parse(missionsReply);
        Clock::SetUtc(std::chrono::sys_days(std::chrono::March / 14 / 2026) + std::chrono::hours(12));
        BeginAsAna();
        // Changed between the beginning and the run, so that the eight seconds which follow
        // already see a launch that is not the first.
        Data().Promotions().IsFirstLaunch = false;
        Run(8);
    }

    template<class View>
    static Ref<View> Open() {
        const Ref<View> view = Scenes::Find<View>();
        // A view that exists but is hidden counts as not open, so callers get null for both and
        // must check before they use it.
        return view && view->IsShown() ? view : nullptr;
    }
    static void Close(Window& window) {
        window.Close();
        // The second that passes lets the next window in line open before the test looks again.
        Run(1);
    }
    static bool IsOfferOpen() {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::StarterBundleTier2);
    }
    static std::string TextOf(const SceneObject& object, const char* path) {
        return object.Find(path)->Get<Text>()->text;
    }
    static WindowService& Windows() { return *Services::Get<WindowService>(); }
};
