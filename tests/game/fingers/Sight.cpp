/*
 * Reads from the scenes of the running game what a player could see and press. Each search goes
 * through the components that are there now and gives names made of object paths or of a word such
 * as "scene" or "dialog" with a name behind it. Only the list of AllPlaces is kept between calls;
 * the rest is looked up anew each time.
 */
#include "tests/game/fingers/Sight.h"

#include "engine/draw/Picture.h"
#include "engine/input/Pointer.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScratchArea.h"
#include "engine/ui/Text.h"
#include "engine/ui/Window.h"
#include "game/data/Situation.h"
#include "game/store/StoreSubPageBehavior.h"
#include "game/ui/dialogs/DialogBehavior.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <map>

namespace {

// Dialogs are known by their kind, if they have one.
std::string NameOf(const Window& window) {
    const auto* const dialog = dynamic_cast<const DialogBehavior*>(&window);
    const std::string name = Errors::TypeName(typeid(window));
    if (!dialog) return "window " + name;
    // Notification stands for a dialog without a kind of its own, so such a dialog is named after
    // its class.
    const bool hasKind = dialog->type != UniversalDialogType::Notification;
    return fmt::format("dialog {}", hasKind ? EnumNames<UniversalDialogType>::Of(dialog->type) : name);
}

// The names of a text that says how much was won, of what it lies on, and of the currency's icon beside it.
struct PrizePlace {
    std::string_view parent, text, icon;
};
// Both names have to fit: a text called "amount" counts below "win", but not below any other
// parent.
constexpr PrizePlace prizePlaces[] = {
    {"amount", "number", "currency"}, // flies to its counter
    {"win", "amount", "prizeIcon"},   // of the wheel
    {"win", "won", "chip"},           // of the scratch card
};

bool IsWonChips(const SceneObject& text) {
    const SceneObject* const parent = text.Parent();
    const auto place = std::ranges::find_if(prizePlaces, [&](const PrizePlace& each) {
        return parent && text.name == each.text && parent->name == each.parent;
    });
    if (place == std::end(prizePlaces)) return false;
    Ref<SceneObject> icon;
    // Climbs from the parent until some level finds the icon, as it need not lie right beside the
    // text. The picture then tells chips from other currencies.
    for (const SceneObject* at = parent; at && !icon; at = at->Parent()) icon = at->Find(place->icon);
    const Ref<Image> image = icon ? icon->Get<Image>() : nullptr;
    return image && image->picture && image->picture->ResourcePath().ends_with("currency-chips");
}

// As in "+12,500" and "1.25K".
std::int64_t NumberIn(std::string text) {
    // Has to be asked before the letters are erased. "+12,500" becomes 12500, and "1.25K" becomes
    // 1.25 times 1000, so 1250. A text without digits gives 0.
    const bool isShort = text.ends_with('K');
    std::erase_if(text, [](char letter) { return (letter < '0' || letter > '9') && letter != '.'; });
    return std::llround(std::atof(text.c_str()) * (isShort ? 1000 : 1));
}

bool IsKey(std::string_view text) {
    const auto isPart = [](char letter) {
        return (letter >= 'a' && letter <= 'z') || (letter >= '0' && letter <= '9') || letter == '_';
    };
    // "win_title" is taken for a key. "Win_title" is not, for its capital letter, nor is "a_b",
    // which is too short.
    return text.find('_') != text.npos && text.size() > 3 && std::ranges::all_of(text, isPart);
}

}

std::vector<Sight::Pressable> Sight::FindPressable() {
    std::vector<Pressable> found;
    if (!Pointer::IsInputOn()) return found;
    std::map<std::string, int> numbers;
    for (const Ref<IPointerClick>& taker : Scenes::FindAll<IPointerClick>()) {
        const Component& component = dynamic_cast<Component&>(*taker);
        const auto* const control = dynamic_cast<const Control*>(&component);
        SceneObject& object = component.Object();
        // What lies on no canvas has no place on the screen, and MiddleOf could not work with it.
        if ((control && !control->Reacts()) || !Canvas::Of(object)) continue;
        std::string name = object.Path();
        // The first object with a path keeps it as it is, the second gets "#1", the third "#2".
        // This is counted before the test below, so a covered object keeps its number and the
        // others do not change theirs.
        if (const int number = numbers[name]++) name += fmt::format("#{}", number);
        // A pointer on its middle has to reach this very object. Whatever is covered there, for
        // example by a dialog, is left out.
        if (Pointer::TakerOf<IPointerClick>(Pointer::ObjectAt(MiddleOf(object))) == &object)
            found.push_back({std::move(name), &object});
    }
    // Scratch cards are dragged over, not clicked, so they are asked for by the other interface.
    for (const Ref<ScratchArea>& card : Scenes::FindAll<ScratchArea>()) {
        if (Pointer::TakerOf<IDragCatch>(Pointer::ObjectAt(MiddleOf(card->Object()))) == &card->Object())
            found.push_back({card->Object().Path(), &card->Object()});
    }
    return found;
}

glm::vec2 Sight::MiddleOf(const SceneObject& object) {
    // The object has to lie on a canvas; this is not checked here.
    return Canvas::Of(object)->ToScreen({object.WorldRectangle().Center(), object.WorldPosition().z});
}

std::set<std::string> Sight::PresentPlaces() {
    std::set<std::string> places;
    for (const std::string& place : AllPlaces()) {
        // The 6 is the length of "scene " with its space, which leaves the bare name.
        if (place.starts_with("scene ") && Scenes::IsLoaded(place.substr(6))) places.insert(place);
    }
    // The current screen is always in the set, even with no window shown.
    places.insert(fmt::format("screen {}", EnumNames<WindowType>::Of(Situation::CurrentWindow())));
    for (const Ref<Window>& window : Scenes::FindAll<Window>()) {
        if (window->IsShown()) places.insert(NameOf(*window));
    }
    for (const Ref<StoreSubPageBehavior>& page : Scenes::FindAll<StoreSubPageBehavior>())
        places.insert(
            fmt::format("page {}", EnumNames<StoreSubPageBehavior::SubPageType>::Of(page->pageType)));
    return places;
}

std::set<std::string> Sight::AllPlaces() {
    // Built once, at the first call, so the folder has to be known by then and later changes in it
    // are not seen.
    static const std::set<std::string> all = [] {
        std::set<std::string> places;
        for (const auto& file : std::filesystem::directory_iterator(Files::ResourceFolder() / "scenes"))
            places.insert("scene " + file.path().stem().string());
        // The values are probed one by one, and those without a name are skipped. A kind numbered
        // 128 or higher would not be found.
        for (int i = 0; i < 128; ++i) {
            const std::string_view screen = EnumNames<WindowType>::Of(static_cast<WindowType>(i));
            if (!screen.empty()) places.insert(fmt::format("screen {}", screen));
            const std::string_view dialog =
                EnumNames<UniversalDialogType>::Of(static_cast<UniversalDialogType>(i));
            if (!dialog.empty()) places.insert(fmt::format("dialog {}", dialog));
        }
        return places;
    }();
    return all;
}

std::map<std::string, std::int64_t> Sight::WonChips() {
    std::map<std::string, std::int64_t> won;
    for (const Ref<Text>& text : Scenes::FindAll<Text>()) {
        // Kept by path, so of two such texts with the same path the later one counts.
        if (IsWonChips(text->Object())) won[text->Object().Path()] = NumberIn(text->text);
    }
    return won;
}

std::string Sight::FindBareKey() {
    for (const Ref<Text>& text : Scenes::FindAll<Text>()) {
        // "{0}" is a gap that should have been filled before the text was shown. The first such
        // text is given with its path, and an empty string means that there is none.
        if (IsKey(text->text) || text->text.find("{0}") != std::string::npos)
            return text->text + " at " + text->Object().Path();
    }
    return {};
}
