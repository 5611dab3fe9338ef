/*
 * Types into a text field through the global keys and compares its value, its label and what its
 * listeners hear. The fixture builds the field with a clip, a label and a caret and connects a
 * Form to its two events. Type() turns a short string into letters and key presses and then runs a
 * frame, after which the results are read. Tests that call Keys themselves have to begin typing
 * and run that frame on their own.
 */
#include "engine/ui/TextField.h"
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

#include <gtest/gtest.h>

namespace {

using Key = Keys::Key;

// Listens to the field and keeps the last text of each event.
struct Form : Component {
    std::string submitted;
    std::string last;
    int changes = 0;

    void Submit(const std::string& text) { submitted = text; }
    void Change(const std::string& text) {
        last = text;
        ++changes;
    }
};

struct TextFieldTest : testing::Test {
    SceneObject& object = SceneObject::New("field");
    TextField& field = AddInactive(object);
    Form& form = object.Add<Form>();

    static TextField& AddInactive(SceneObject& object) {
        object.SetActive(false);
        return object.Add<TextField>();
    }

    // The object is still inactive here, so the field has its label, its caret and its listeners
    // before it is switched on.
    TextFieldTest() {
        SceneObject& clip = SceneObject::New("clip", &object);
        SceneObject& line = SceneObject::New("line", &clip);
        field.label = &line.Add<Text>();
        field.label->style.font = "Lato-Medium";
        field.caret = &SceneObject::New("caret", &line);
        field.OnChanged.Add(&form, &Form::Change);
        field.OnSubmitted.Add(&form, &Form::Submit);
        object.SetActive(true);
    }

    // Letters as they are, keys as < > for the arrows, - and + for the two ways to erase, | for Home.
    void Type(std::string_view strokes) {
        field.BeginTyping();
        std::string letters;
        const auto flush = [&] {
            // The exchange hands over the gathered letters and leaves the string empty for the
            // next ones.
            if (!letters.empty()) Keys::Type(std::exchange(letters, {}));
        };
        for (const char stroke : strokes) {
            // The place of a stroke in this string is also its index in keys below, so both have
            // to keep the same order. The bytes of letters beyond ASCII match none of these signs
            // and pass as parts of letters.
            const std::size_t key = std::string_view("<>-+|").find(stroke);
            if (key == std::string_view::npos) {
                letters += stroke;
                continue;
            }
            // Letters gathered so far go first, or the key would act before them: "ab<éé" is sent
            // as "ab", Left, "éé".
            flush();
            constexpr Key keys[] = {Key::Left, Key::Right, Key::Erase, Key::EraseNext, Key::Home};
            Keys::Press(keys[key]);
        }
        flush();
        Frames::Run(0.02);
    }
};

}

TEST_F(TextFieldTest, takes_what_is_typed_where_the_caret_is) {
    using Kind = TextField::Kind;
    struct Case {
        const char* strokes;
        const char* expected;
        Kind kind = Kind::Any;
        // Zero sets no limit.
        int maximumLength = 0;
    };
    for (const Case& each : {
             // In "São<<-+Z" the caret goes back behind the S, one key erases the S and the other
             // the ã, and Z lands before the o that is left: "Zo".
             Case{"Tomás", "Tomás"},
             Case{"Tomás-<-", "Toá"},
             Case{"São<<-+Z", "Zo"},
             Case{"ção|+C>>o", "Cãoo"},
             Case{"---a", "a"},
             Case{"a1 2,3b", "123", Kind::Number},
             Case{"a @b.c", "a@b.c", Kind::Email},
             Case{"ééééé", "ééé", Kind::Any, 3},
             Case{"ab<éé", "aéb", Kind::Any, 3},
             Case{"a\n\tb", "ab"},
             // An emoji or a letter with its marks is one, however it is written.
             Case{"a👨‍👩‍👧👍🏽--b", "ab"},
             Case{"🇧🇷🇵🇹<-", "🇵🇹"},
             Case{"ที่e\u0301<-+", ""},
             Case{"👨‍👩‍👧👨‍👩‍👧", "👨‍👩‍👧", Kind::Any, 9},
             // The arrows go where they point, which is back to the beginning of what runs from the right.
             Case{"שלום>>-", "שום"},
             Case{"محمد>-<<+", "محد"},
             Case{"|אב>|א", "אאב"},
         }) {
        // All cases share one field, so each one begins with typing ended, an empty value and its
        // own rules.
        field.EndTyping();
        field.SetValue("");
        field.kind = each.kind;
        field.maximumLength = each.maximumLength;
        Type(each.strokes);
        EXPECT_EQ(field.Value(), each.expected) << each.strokes;
        EXPECT_EQ(field.label->text, each.expected);
        // The listener hears the text as the field accepted it, without the strokes that were
        // refused.
        EXPECT_EQ(form.last, each.expected);
    }
}

TEST_F(TextFieldTest, a_long_text_is_cut_to_the_room_that_is_left) {
    field.maximumLength = 4;
    field.SetValue("ab");
    field.BeginTyping();
    std::string pasted = "é";
    // An emoji with a skin tone is two code points. Of the four places "ab" and "é" take three,
    // and the one left is too few for it.
    for (int i = 0; i < 100'000; ++i) pasted += "👍🏽";
    Keys::Type(pasted);
    Frames::Run(0.02);
    EXPECT_EQ(field.Value(), "abé") << "There is no room for half an emoji.";
}

TEST_F(TextFieldTest, a_letter_takes_the_place_of_a_full_text_that_is_marked) {
    field.maximumLength = 4;
    field.beginsAnew = true;
    field.SetValue("1234");
    // The click begins typing and, with beginsAnew, marks the whole text. Without the mark the
    // four letters would leave no room for the 5.
    field.PointerClick({});
    Keys::Type("5");
    Frames::Run(0.02);
    EXPECT_EQ(field.Value(), "5");
}

TEST_F(TextFieldTest, hides_a_password) {
    field.kind = TextField::Kind::Password;
    Type("sé1");
    EXPECT_EQ(field.Value(), "sé1");
    // There is one dot for each character, not for each byte: é has two bytes in UTF-8.
    EXPECT_EQ(field.label->text, "•••");
}

TEST_F(TextFieldTest, submits_once_and_hears_no_keys_afterwards) {
    Type("hello");
    Keys::Press(Key::Enter);
    // These letters arrive in the same frame as Enter, but after it, and must not reach the value.
    Keys::Type("late");
    Frames::Run(0.02);
    EXPECT_EQ(form.submitted, "hello");
    EXPECT_EQ(field.Value(), "hello");
    EXPECT_FALSE(field.IsTyping());
}

TEST_F(TextFieldTest, ends_typing_with_a_press_elsewhere_or_when_it_is_switched_off) {
    Type("a");
    Pointer::Press(0, {0, 0});
    Frames::Run(0.02);
    EXPECT_FALSE(field.IsTyping());
    Type("b");
    // Switching off ends typing at once, without a frame in between.
    object.SetActive(false);
    EXPECT_FALSE(field.IsTyping());
}
