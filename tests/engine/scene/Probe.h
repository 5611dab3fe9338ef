#pragma once
#include "engine/scene/Classes.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"

#include <filesystem>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <unistd.h>
#include <utility>

// A component that writes down its steps, and does in them what a test asks for.
struct Probe : Component {
    // All steps of all probes, as in "a.Created a.Enabled b.Created".
    static inline std::string diary;
    // What a probe does in a step, by "a.Created".
    static inline std::map<std::string, std::function<void(Probe&)>> deeds;

    std::string note = "-";
    Ref<Probe> other;
    std::vector<Ref<Probe>> others;
    Actions press;

    void Fields(FieldList& f) override {
        f("note", note);
        f("other", other);
        f("others", others);
        f("press", press);
        f.Action("Write", &Probe::Write);
    }

    void Write(const std::string& text) { diary += (diary.empty() ? "" : " ") + note + "." + text; }

    void Created() override { Step("Created"); }
    void Enabled() override { Step("Enabled"); }
    void Started() override { Step("Started"); }
    void Frame() override { Step("Frame"); }
    void LateFrame() override { Step("LateFrame"); }
    void RectangleChanged() override { Step("Resized"); }
    void Disabled() override { Step("Disabled"); }
    void Destroyed() override { Step("Destroyed"); }

    void Step(const std::string& step) {
        Write(step);
        const auto deed = deeds.find(note + "." + step);
        if (deed != deeds.end()) deed->second(*this);
    }
};

// Puts what the XML says into the scene: <object name="a"><Probe note="a"/></object>
inline SceneObject& Build(std::string_view xml, Ref<SceneObject> parent = nullptr) {
    Classes::AddForPanels<Probe>("Probe");
    const Own<Template> made = Template::ReadPanel("test", xml);
    if (!made) throw std::invalid_argument("The template of this test has errors.");
    return made->Create(parent);
}

// Writes a file of the game's resources, in a folder of this test's own.
inline void WriteAsset(const std::string& path, std::string_view text) {
    static const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("pipwright-test-" + std::to_string(getpid()));
    Files::SetResourceFolder(folder);
    Files::Write(folder / path, text);
    static const struct Cleaner {
        ~Cleaner() { std::filesystem::remove_all(folder); }
    } cleaner;
}

// The diary since the last call.
inline std::string TakeDiary() {
    return std::exchange(Probe::diary, {});
}

inline void RunFrames(int count = 1, double seconds = 0.1) {
    for (int i = 0; i < count; ++i) Frames::Run(seconds);
}
