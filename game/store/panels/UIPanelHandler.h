#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"

#include <set>
#include <string>
#include <variant>
#include <vector>

class Button;
class Text;

// A panel from a server, such as an offer. The game does not know how it looks: it gives the panel's buttons
// and texts something to do and to say, by their ids or their positions, and hides the other buttons.
class UIPanelHandler : public Component {
public:
    using Texts = std::vector<std::string>;
    using Key = std::variant<std::string, int>; // an id, or a position

    // Wherever there are two labels, both say the same. Each of them may be missing.
    struct LocalizedButtonTextData {
        Ref<Text> label;
        Ref<Text> labelTextMesh;

        void Fields(FieldList& f);
    };
    struct ButtonData {
        std::string id;
        Ref<Button> button;
        Ref<Text> title;
        Ref<Text> titleTextMesh;
        Ref<Text> subTitle;
        Ref<Text> subTitleTextMesh;
        std::vector<LocalizedButtonTextData> additionalTextData;

        void Fields(FieldList& f);
    };
    struct LocalizedTextData {
        std::string id; // the key of its text, where it is one without parameters
        Ref<Text> label;
        Ref<Text> labelTextMesh;

        void Fields(FieldList& f);
    };

    std::vector<ButtonData> buttonsData;
    std::vector<LocalizedTextData> localizedTextData;
    std::vector<LocalizedTextData> localizedTextWithParamsData;

    Texts ButtonsIDs() const;
    Texts LocalizedTextWithParamsIDs() const;

    // All that take a key are false if the panel has nothing of the kind.

    // A button that is set up anew forgets what it did before. An empty title or subtitle leaves that of the
    // panel.
    bool SetupButtonCallback(const Key& key, const Callback<>& callback, const std::string& title = {},
                             const std::string& subtitle = {}, const Texts& labels = {});
    // With parameters in the places of "{0}", "{1}" in the title.
    bool SetupButtonCallback(const Key& key, const Callback<>& callback, const std::string& localizedString,
                             const Texts& localizedParams, const Texts& labels = {});
    // With a title made of several texts, a parameter behind each.
    bool SetupButtonCallback(const Key& key, const Callback<>& callback, const Texts& localizedStrings,
                             const Texts& localizedParams, const Texts& labels = {});
    bool HideButton(const Key& key);
    void HideUnusedButtons(); // those that were never set up

    // The texts for these keys are handed back in the same order.
    Texts GetTextLocalizations() const;
    void SetLocalizations(const Texts& localizedStrings);

    bool SetLocalizedTextWithParams(const Key& key, const std::string& localizedString,
                                    const Texts& localizedParams);
    bool SetLocalizedTextWithParams(const Key& key, const Texts& localizedStrings,
                                    const Texts& localizedParams);

    void Fields(FieldList& f) override;

private:
    const ButtonData* FindButton(const Key& key) const;
    const LocalizedTextData* FindTextWithParams(const Key& key) const;

    std::set<std::string> usedButtons;
    std::vector<Own<Host>> presses; // what they do
};
