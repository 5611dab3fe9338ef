#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/WindowType.h"
#include "game/data/rooms/RoomPromotionInfo.h"
#include "game/store/StoreSubPageBehavior.h"

#include <string>
#include <vector>

class Template;

// A window of the main menu: it stands there, is made when it is first opened, or is a scene of its own that
// is laid over the menu.
struct MainMenuWindowData {
    WindowType type = WindowType::PlayerInfo;
    Ref<Template> windowTemplate;
    Ref<SceneObject> window;
    std::string sceneName;

    void Fields(FieldList& f);
};

// The windows of the main menu.
class MainMenuWindowsInfo : public Component {
public:
    template<class T>
    Ref<T> GetWindow(WindowType type) {
        const Ref<SceneObject> window = GetWindow(type);
        return window ? window->Get<T>() : nullptr;
    }
    Ref<SceneObject> GetWindow(WindowType type);
    // Null and a log line if the menu has none of this type.
    MainMenuWindowData* GetWindowData(WindowType type);
    void OpenWindow(WindowType type);

    // The store at one of its pages, and the window that back leads to from there; None: the menu. If the
    // store is open already, only its page changes.
    void OpenStore(StoreSubPageBehavior::SubPageType type, WindowType next);
    Routine OpenStoreAtPage(StoreSubPageBehavior::SubPageType type, bool wait);
    void ResetStoreNext(); // back leads to the menu

    // Those for as many players, at the one of this theme. Does nothing but log where there are none.
    static void OpenRooms(const RoomPromotionInfo& wanted);

    // Also when another match follows at the table, where there is no menu.
    static void OpenMatchmaking(bool twoPlayer, int prize, bool isOffline);
    static void OpenMatchmaking(bool twoPlayers, bool isChallenge, bool isOffline, int prize);
    static void OpenTournamentMatchmaking();

    void Fields(FieldList& f) override { f("windows", windowsData); }

private:
    std::vector<MainMenuWindowData> windowsData;
    Handle openStore;
};

// Stands in a scene that is laid over the menu, and brings its window there. Once the window has gone, so
// does the scene.
class MainMenuConnector : public Component {
public:
    void Fields(FieldList& f) override { f("window", window); }

protected:
    void Created() override;
    void Destroyed() override;

private:
    void JoinMenu();

    Ref<SceneObject> window;
    std::string scene;
};
