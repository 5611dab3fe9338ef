#pragma once
#include "engine/scene/SceneObject.h"
#include "game/social/RoomPromotionInfo.h"
#include "game/ui/windows/WindowType.h"

#include <vector>

// The windows of the main menu.
class MainMenuWindowsInfo : public Component {
public:
    struct Entry {
        WindowType type = WindowType::None;
        Ref<SceneObject> window;

        void Fields(FieldList& f);
    };

    template<class T>
    Ref<T> GetWindow(WindowType type) const {
        const Ref<SceneObject> window = GetWindow(type);
        return window ? window->Get<T>() : nullptr;
    }
    Ref<SceneObject> GetWindow(WindowType type) const;
    void OpenWindow(WindowType type);
    // Those for as many players, at the one of this theme. Does nothing but log where there are none.
    static void OpenRooms(const RoomPromotionInfo& wanted);

    // Also when another match follows at the table, where there is no menu.
    static void OpenMatchmaking(bool twoPlayer, int prize, bool isOffline);
    static void OpenMatchmaking(bool twoPlayers, bool isChallenge, bool isOffline, int prize);
    static void OpenTournamentMatchmaking();

    void Fields(FieldList& f) override { f("windows", windows); }

private:
    std::vector<Entry> windows;
};
