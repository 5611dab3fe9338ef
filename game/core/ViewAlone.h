#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Component.h"

#include <filesystem>
#include <string>

// Shows one view by itself to whoever works on it, and opens it anew when it or one of its parts is saved.
class ViewAlone : public Component {
public:
    static void Open(const std::string& path);

    // For a view that asks the server for what it shows, before it is opened: goes on from the game's first
    // scene to a menu without screens. Who has no account gets a guest's.
    static Routine SignIn(AsyncResult<> isSignedIn);

protected:
    void Frame() override;

private:
    void Show();

    std::string path;
    std::filesystem::file_time_type shownVersion;
    float nextLook = 0;
};
