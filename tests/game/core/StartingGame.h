#pragma once
#include "engine/App.h"
#include "engine/input/Pointer.h"
#include "engine/net/WebServer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/player/AuthData.h"
#include "game/services/InitServer.h"
#include "game/services/Services.h"
#include "tests/DataFolder.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <string>
#include <vector>

// The servers that a starting game finds, or does not find.
class Servers : public Host {
public:
    explicit Servers(int port = 0) : server({.port = port}) {
        server.Answer("/init", this, &Servers::Init);
        server.Answer("/version", this, &Servers::Version);
        server.Answer("/v1/start-room", this, &Servers::StartRoom);
        server.OnGuest.Add(this, &Servers::Welcome);
    }

    std::string Address() const { return server.Address("http"); }

    std::string settings; // what they say at the start; their own address takes the place of "~"
    int questions = 0;    // how often they were asked for it
    int guests = 0;
    std::string room; // for a match against bots

private:
    WebAnswer Init(const WebRequest& request) {
        EXPECT_EQ(request.Query("version"), App::Version());
        ++questions;
        std::string text = settings;
        if (const std::size_t me = text.find("~"); me != text.npos) text.replace(me, 1, Address());
        return {text};
    }
    WebAnswer StartRoom(const WebRequest&) { return {room}; }
    WebAnswer Version(const WebRequest&) { return {" 1.2 .3\n"}; }
    void Welcome(WebGuest&) { ++guests; }

    WebServer server;
};

// A phone on which the game is about to be started.
struct StartingGame : testing::Test, Host {
    DataFolder folder;
    Own<Servers> servers = Make<Servers>();

    StartingGame() {
        Clock::UseSteps();
        AddAllClasses();
        AddDesktopServices();
        InitServer::Setting().address = servers->Address();
    }
    ~StartingGame() override { Services::Clear(); }

    static void Begin() {
        Scenes::Load("BootstrapScene");
        Scenes::RunChanges();
    }
    static void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.02) Frames::Run(0.02);
    }
    // Without a goodbye. What it has kept on the phone is there again when it begins anew.
    void KillGame() {
        Services::Clear();
        folder.Restart();
        AuthData::I = {};
        AddDesktopServices();
    }

    // --- A finger

    static void Tap(glm::vec2 place) {
        Pointer::Press(0, place);
        Run(0.06);
        Pointer::Release(0, place);
        Run(0.06);
    }
    static void Tap(const SceneObject& button) { Tap(MiddleOf(button)); }
    static glm::vec2 MiddleOf(const SceneObject& button) {
        return Canvas::Of(button)->ToScreen({button.WorldRectangle().Center(), button.WorldPosition().z});
    }
    // To the right, or with less than 0 to the left. It is let go while it still moves.
    static void Drag(glm::vec2 start, float distance, double seconds) {
        Pointer::Press(0, start);
        Run(0.02);
        const int steps = std::max(static_cast<int>(seconds / 0.02), 1);
        for (int i = 1; i <= steps; ++i) {
            const float part = static_cast<float>(i) / static_cast<float>(steps);
            Pointer::Move(0, start + glm::vec2(distance * part, 0));
            Run(0.02);
        }
        Pointer::Release(0, start + glm::vec2(distance, 0));
    }
};
