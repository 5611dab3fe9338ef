/*
 * Fills the buttons and texts of a panel, which are found by id or by position. The setters that
 * take a key look up their entry, format its text if there are parameters, and write it to both
 * kinds of label that an entry may have. Setting up a button replaces its action, shows it and
 * notes its id, so HideUnusedButtons belongs after the last setup. A result of false means that no
 * entry matched and the panel is unchanged.
 */
#include "game/store/panels/UIPanelHandler.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

#include <algorithm>
#include <fmt/args.h>
#include <fmt/format.h>

namespace {

using Texts = UIPanelHandler::Texts;
using Labels = std::initializer_list<Ref<Text>>;

// Throws if the text has places for more parameters.
std::string Format(const std::string& text, const Texts& parameters) {
    // The number of parameters is known only at run time, so they are gathered in a store instead
    // of being passed as arguments.
    fmt::dynamic_format_arg_store<fmt::format_context> places;
    for (const std::string& parameter : parameters) places.push_back(parameter);
    return fmt::vformat(text, places);
}

// Puts a numbered place behind each text, for Format to fill: {"Win ", " in "} with two parameters
// gives "Win {0} in {1}". The shorter list sets the length, so a text without a parameter of its
// own is dropped.
std::string SetupLocalizedString(const Texts& texts, const Texts& parameters) {
    std::string joined;
    for (std::size_t i = 0; i < std::min(texts.size(), parameters.size()); ++i) {
        joined += texts[i] + fmt::format("{{{}}}", i);
    }
    return joined;
}

// Changes only the text, so a hidden label stays hidden. Show is the one that also activates it.
void Write(Labels labels, const std::string& text) {
    for (const Ref<Text>& label : labels) {
        if (label) label->text = text;
    }
}

void Show(Labels labels, const std::string& text) {
    for (const Ref<Text>& label : labels) {
        if (label) label->Object().SetActive(true);
    }
    Write(labels, text);
}

void Hide(Labels labels) {
    for (const Ref<Text>& label : labels) {
        if (label) label->Object().SetActive(false);
    }
}

void Hide(const UIPanelHandler::ButtonData& data) {
    if (data.button) data.button->Object().SetActive(false);
    // The labels are hidden one by one as well, so they vanish even if they do not lie under the
    // button's object.
    Hide({data.title, data.titleTextMesh, data.subTitle, data.subTitleTextMesh});
    for (const auto& text : data.additionalTextData) Hide({text.label, text.labelTextMesh});
}

template<class Data>
Texts IdsOf(const std::vector<Data>& list) {
    Texts ids;
    // Keeps the order of the list, so an index into the result also works as a position key.
    for (const Data& data : list) ids.push_back(data.id);
    return ids;
}

// The first one of this id, or the one at this position.
template<class Data>
const Data* Find(const std::vector<Data>& list, const UIPanelHandler::Key& key) {
    if (const int* position = std::get_if<int>(&key)) {
        // Checked as a signed number before the cast: -1 gives nothing instead of a huge index.
        const bool isInside = *position >= 0 && *position < std::ssize(list);
        return isInside ? &list[static_cast<std::size_t>(*position)] : nullptr;
    }
    const auto found = std::ranges::find(list, std::get<std::string>(key), &Data::id);
    // Points into the list itself, so it holds only as long as the list is not changed.
    return found == list.end() ? nullptr : &*found;
}

// What a button does when it is pressed.
class Press : public Host {
public:
    explicit Press(Callback<> action) : action(std::move(action)) {}

    void Run() { action(); }

private:
    const Callback<> action;
};

}

void UIPanelHandler::LocalizedButtonTextData::Fields(FieldList& f) {
    f("label", label);
    f("labelTextMesh", labelTextMesh);
}

void UIPanelHandler::ButtonData::Fields(FieldList& f) {
    f("id", id);
    f("button", button);
    f("title", title);
    f("titleTextMesh", titleTextMesh);
    f("subTitle", subTitle);
    f("subTitleTextMesh", subTitleTextMesh);
    f("additionalTextData", additionalTextData);
}

void UIPanelHandler::LocalizedTextData::Fields(FieldList& f) {
    f("id", id);
    f("label", label);
    f("labelTextMesh", labelTextMesh);
}

void UIPanelHandler::Fields(FieldList& f) {
    f("buttonsData", buttonsData);
    f("localizedTextData", localizedTextData);
    f("localizedTextWithParamsData", localizedTextWithParamsData);
}

UIPanelHandler::Texts UIPanelHandler::ButtonsIDs() const {
    return IdsOf(buttonsData);
}

UIPanelHandler::Texts UIPanelHandler::LocalizedTextWithParamsIDs() const {
    return IdsOf(localizedTextWithParamsData);
}

const UIPanelHandler::ButtonData* UIPanelHandler::FindButton(const Key& key) const {
    const ButtonData* data = Find(buttonsData, key);
    // An entry whose button is not set counts as not found, so callers may use the button without
    // a check.
    return data && data->button ? data : nullptr;
}

// By its position only one with a plain label is found.
const UIPanelHandler::LocalizedTextData* UIPanelHandler::FindTextWithParams(const Key& key) const {
    const LocalizedTextData* data = Find(localizedTextWithParamsData, key);
    return data && (data->label || std::holds_alternative<std::string>(key)) ? data : nullptr;
}

// --- Buttons

bool UIPanelHandler::SetupButtonCallback(const Key& key, const Callback<>& callback, const std::string& title,
                                         const std::string& subtitle, const Texts& labels) {
    const ButtonData* data = FindButton(key);
    if (!data) return false;
    Button& button = *data->button;
    // A button has two lists of actions, and both are emptied. Otherwise a second setup would add
    // to the first, and one press would run both.
    button.click.calls.clear();
    button.OnClick.Clear();
    Own<Press> press = Make<Press>(callback);
    button.OnClick.Add(press.get(), &Press::Run);
    // OnClick holds only a plain pointer to the press, so the panel has to keep the object alive.
    presses.push_back(std::move(press));
    button.Object().SetActive(true);
    // Noted by id even if the key was a position, since HideUnusedButtons compares ids.
    usedButtons.insert(data->id);

    // Labels beyond the entry's own are ignored, and texts without a label stay as they are.
    for (std::size_t i = 0; i < std::min(labels.size(), data->additionalTextData.size()); ++i) {
        const LocalizedButtonTextData& text = data->additionalTextData[i];
        Show({text.label, text.labelTextMesh}, labels[i]);
    }
    // An empty title or subtitle leaves its labels untouched and does not hide them.
    if (!title.empty()) Show({data->title, data->titleTextMesh}, title);
    if (!subtitle.empty()) Show({data->subTitle, data->subTitleTextMesh}, subtitle);
    return true;
}

bool UIPanelHandler::SetupButtonCallback(const Key& key, const Callback<>& callback,
                                         const std::string& localizedString, const Texts& localizedParams,
                                         const Texts& labels) {
    // The button is looked up first, so that a text is not formatted, which may throw, for a
    // button that is not there.
    return FindButton(key) &&
           SetupButtonCallback(key, callback, Format(localizedString, localizedParams), "", labels);
}

bool UIPanelHandler::SetupButtonCallback(const Key& key, const Callback<>& callback,
                                         const Texts& localizedStrings, const Texts& localizedParams,
                                         const Texts& labels) {
    // The joined text has exactly one place for each parameter it uses, and goes on to the
    // overload above that formats it.
    return SetupButtonCallback(key, callback, SetupLocalizedString(localizedStrings, localizedParams),
                               localizedParams, labels);
}

bool UIPanelHandler::HideButton(const Key& key) {
    const ButtonData* data = FindButton(key);
    if (data) Hide(*data);
    return data != nullptr;
}

void UIPanelHandler::HideUnusedButtons() {
    for (const ButtonData& data : buttonsData) {
        // Goes through the entries directly and not through FindButton, so the labels of an entry
        // without a button are hidden too.
        if (!usedButtons.contains(data.id)) Hide(data);
    }
}

// --- Texts

UIPanelHandler::Texts UIPanelHandler::GetTextLocalizations() const {
    return IdsOf(localizedTextData);
}

void UIPanelHandler::SetLocalizations(const Texts& localizedStrings) {
    // Strings are matched by position, in the order that GetTextLocalizations gives. With three
    // strings for five texts, the last two keep what they show.
    for (std::size_t i = 0; i < std::min(localizedStrings.size(), localizedTextData.size()); ++i) {
        Write({localizedTextData[i].label, localizedTextData[i].labelTextMesh}, localizedStrings[i]);
    }
}

bool UIPanelHandler::SetLocalizedTextWithParams(const Key& key, const std::string& localizedString,
                                                const Texts& localizedParams) {
    const LocalizedTextData* data = FindTextWithParams(key);
    // Formats only for a text that was found, so an unknown key gives false and does not throw
    // over the parameters.
    if (data) Write({data->label, data->labelTextMesh}, Format(localizedString, localizedParams));
    return data != nullptr;
}

bool UIPanelHandler::SetLocalizedTextWithParams(const Key& key, const Texts& localizedStrings,
                                                const Texts& localizedParams) {
    return SetLocalizedTextWithParams(key, SetupLocalizedString(localizedStrings, localizedParams),
                                      localizedParams);
}
