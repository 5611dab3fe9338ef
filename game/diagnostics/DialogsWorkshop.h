#pragma once
#include "engine/scene/Component.h"
#include "game/data/Situation.h"

#include <span>
#include <string_view>

class DialogManager;

// For whoever works on dialogs and windows: lists them all by name, and a press opens one, filled as in the
// game. The language, the sound and the music can be switched meanwhile. ./play --scene Dialogs
class DialogsWorkshop : public Component, private Situation {
public:
    struct Entry {
        std::string_view name;
        void (*open)(DialogManager& dialogs);
        GameState state = GameState::MainMenu; // in which the player sees it

        void Open() const;
    };
    static std::span<const Entry> Dialogs();
    // Those without a view yet only tell the log of it.
    static std::span<const Entry> Windows();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;

private:
    static void AddServices();
    void ChooseLanguage(int index);
    void SwitchSound(bool isOn);
    void SwitchMusic(bool isOn);

    Ref<SceneObject> exampleRow;
};
