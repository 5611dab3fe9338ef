/*
 * Builds objects from XML and checks their fields, references, actions and error messages. The
 * fixture registers the classes and writes shared parts and data files. Tests then hand their XML
 * to Open, which saves it as the view Test, drops the kept templates and creates the objects;
 * loading Test again gives access to its Errors. Templates from files build what they can despite
 * errors, while ReadPanel, used for XML from a server, refuses the whole.
 */
#include "engine/scene/Asset.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

enum class Mood : std::uint8_t { Calm, Wild };

// As a colour: a value with a text form of its own.
struct Pair {
    int first = 0, second = 0;
    bool operator==(const Pair&) const = default;
};
// sscanf needs a closing zero, which a string_view does not promise, so the text is copied. 3:4
// fills both numbers and gives 2; a lone 3 fills only the first, gives 1 and counts as no value.
bool ParseValue(std::string_view text, Pair& pair) {
    return std::sscanf(std::string(text).c_str(), "%d:%d", &pair.first, &pair.second) == 2;
}
std::string PrintValue(const Pair& pair) {
    return fmt::format("{}:{}", pair.first, pair.second);
}

// A record held by value, without a base class. As a field of a component it has to be written as
// an element, not as an attribute.
struct Reward {
    std::string name;
    int amount = 0;
    std::vector<int> odds;
    void Fields(FieldList& f) {
        f("name", name);
        f("amount", amount);
        f("odds", odds);
    }
};

struct Settings : DataAsset {
    using DataAsset::DataAsset;
    int chips = 0;
    std::vector<Reward> rewards;
    // Gifts and More name each other here, so loading one must cope with a circle.
    Ref<Settings> next;

    static Ref<Settings> Load(std::string_view path) { return LoadData<Settings>(path); }
    void Fields(FieldList& f) override {
        f("chips", chips);
        f("rewards", rewards);
        f("next", next);
    }
};

struct Everything : Component {
    bool truth = false;
    int whole = 0;
    float fraction = 0;
    std::string text;
    glm::vec3 vector{0};
    Mood mood = Mood::Calm;
    Pair pair;
    std::vector<std::string> words;
    Reward reward;
    std::vector<Reward> rewards;
    Ref<SceneObject> object;
    Ref<Probe> probe;
    Ref<Settings> settings;
    Ref<Template> view;
    // This and number are not among the Fields: only the actions Hear and Count write them.
    Mood heard = Mood::Calm;
    float number = 0;

    void Fields(FieldList& f) override {
        f("truth", truth);
        f("whole", whole);
        f("fraction", fraction);
        f("text", text);
        f("vector", vector);
        f("mood", mood);
        f("pair", pair);
        f("words", words);
        f("reward", reward);
        f("rewards", rewards);
        f("object", object);
        f("probe", probe);
        f("settings", settings);
        f("view", view);
        f.Action("Hear", &Everything::Hear);
        f.Action("Count", &Everything::Count);
    }
    void Hear(Mood mood) { heard = mood; }
    void Count(float newNumber) { number = newNumber; }
};

struct TemplateTest : testing::Test {
    TemplateTest() {
        Log::SetConsole(false);
        // Classes added this way may appear in what ReadPanel reads. Everything, added in the
        // plain way, is refused there until a test registers it once more under another name.
        Classes::AddForPanels<Probe>("Probe");
        Classes::Add<Everything>("Everything");
        Classes::Add<Settings>("Settings");
        WriteAsset("config/Gifts.xml", R"(<Settings chips="500" next="More">
            <rewards><Reward name="car" amount="1" odds="1 2"/><Reward name="hat"/></rewards></Settings>)");
        WriteAsset("config/More.xml", R"(<Settings chips="7" next="Gifts"/>)");
        // The parameter passes its text on to the note of the Probe, so a text given where Label
        // is used ends up as that note.
        WriteAsset("views/parts/Label.xml", R"(<object name="label" size="100 20"><Probe note="label"/>
            <parameter name="text" sets="Probe.note"/></object>)");
        // The longer delimiter is needed because an action ends with a bracket and a quote, which
        // would close a plain raw string. A text given to Card goes through two templates: to the
        // title, and by Label's parameter to the note. The Probe inside ok adds press to the one
        // from Label, which keeps its note.
        WriteAsset("views/parts/Card.xml", R"xml(<object name="card" size="300 200">
            <object name="title" use="parts/Label" text="Card" top="0"/>
            <object name="ok" use="parts/Label" text="OK" bottom="0"><Probe press="#title.Write(ok)"/></object>
            <parameter name="text" sets="#title.text"/>
            <parameter name="pressed" sets="#ok.Probe.press"/>
        </object>)xml");
    }
    static SceneObject& Open(const std::string& xml) {
        WriteAsset("views/Test.xml", xml);
        // Without this, Load could return the template kept from an earlier Open. The file is
        // written by now, so the next Load reads the new text.
        Template::ForgetAll();
        return Template::Load("Test")->Create();
    }
};

}

TEST_F(TemplateTest, sets_fields_of_every_kind) {
    // The fields object and probe point to inner, which comes later in the file, so references
    // cannot be resolved in the order of reading. Spaces split a list such as words, but a single
    // text stays whole. The odds are given as elements here and as an attribute in Gifts.
    SceneObject& object = Open(R"(<object name="top">
        <Everything truth="true" whole="-7" fraction="0.25" text="a, b" vector="1 2 3" mood="Wild" pair="3:4"
                    words="x y z" object="#inner" probe="#inner" settings="Gifts" view="parts/Card">
            <reward name="bike" amount="2"/>
            <rewards>
                <Reward name="car"><odds><i>1</i><i>2</i></odds></Reward>
                <Reward name="two words"/>
            </rewards>
        </Everything>
        <object name="inner"><Probe note="p"/></object>
    </object>)");
    EXPECT_THAT(Template::Load("Test")->Errors(), IsEmpty());
    const Everything& it = *object.Get<Everything>();
    EXPECT_TRUE(it.truth);
    EXPECT_EQ(it.whole, -7);
    EXPECT_EQ(it.fraction, 0.25f);
    EXPECT_EQ(it.text, "a, b");
    EXPECT_EQ(it.vector, glm::vec3(1, 2, 3));
    EXPECT_EQ(it.mood, Mood::Wild);
    EXPECT_EQ(it.pair, (Pair{3, 4}));
    EXPECT_THAT(it.words, ElementsAre("x", "y", "z"));
    EXPECT_EQ(it.reward.name, "bike");
    EXPECT_THAT(it.rewards.at(0).odds, ElementsAre(1, 2));
    EXPECT_EQ(it.rewards.at(1).name, "two words");
    EXPECT_EQ(it.object->name, "inner");
    EXPECT_EQ(it.probe->note, "p");
    EXPECT_EQ(it.settings->chips, 500);
    EXPECT_EQ(it.view->Create().name, "card");

    // One instance of a data asset for all, changed in place.
    EXPECT_EQ(it.settings->next->next, it.settings);
    it.settings->chips = 1;
    EXPECT_EQ(Settings::Load("Gifts")->chips, 1);
}

TEST_F(TemplateTest, uses_others_and_overrides_them_by_name) {
    // The ok within second has the name of an object in Card, so it changes that one, while more
    // is new. The action given as pressed finds its target although note lies outside of Card.
    SceneObject& object = Open(R"xml(<object>
        <object name="first" use="parts/Card"/>
        <object name="second" use="parts/Card" text="Hello" pressed="#note.Write(pressed)" size="500 200">
            <object name="ok" text="Fine" left="9"/>
            <object name="more"><Probe note="more"/></object>
        </object>
        <object name="note"><Probe note="note"/></object>
    </object>)xml");
    EXPECT_THAT(Template::Load("Test")->Errors(), IsEmpty());
    const auto note = [&](const char* path) { return object.Find(path)->Get<Probe>()->note; };
    EXPECT_EQ(note("first/title") + note("first/ok"), "CardOK");
    EXPECT_EQ(note("second/title") + note("second/ok") + note("second/more"), "HelloFinemore");
    // What title uses is merged into it and does not become a child.
    EXPECT_EQ(object.Find("second/title")->Children().size(), 0);
    EXPECT_EQ(object.Find("second")->Children().size(), 3);
    EXPECT_EQ(object.Find("second/ok")->Size(), glm::vec2(100, 20));
    // Positions count from the middle of second. At a width of 500 its left edge lies at -250, and
    // 9 further is -241. The size of ok is still that of Label.
    EXPECT_EQ(object.Find("second/ok")->Rectangle().min.x + object.Find("second/ok")->Position().x, -241);

    TakeDiary();
    object.Find("first/ok")->Get<Probe>()->press.Run();
    object.Find("second/ok")->Get<Probe>()->press.Run();
    // The action given to second replaces the one from Card. If it were added, the title would
    // write Hello.ok too.
    EXPECT_EQ(TakeDiary(), "Card.ok note.pressed");
}

TEST_F(TemplateTest, adds_what_has_no_name_or_comes_from_elsewhere) {
    WriteAsset("views/Plain.xml", R"(<object><object><Probe note="1"/></object><object name="x"/></object>)");
    SceneObject& object = Open(R"(<object use="Plain"><object><Probe note="2"/></object>
        <object name="x" use="parts/Label"/><object use="Plain"/></object>)");
    // Two come from Plain and three from this view. An object without a name cannot be matched,
    // and x is added although the name exists, because it uses a template of its own.
    EXPECT_EQ(object.Children().size(), 5);
    EXPECT_EQ(object.GetDown<Probe>()->note, "1");
}

TEST_F(TemplateTest, finds_the_nearest_object_of_a_name) {
    SceneObject& object = Open(R"(<object name="top">
        <object name="far"><object name="x"><Probe note="in far"/></object></object>
        <object name="near"><Probe note="near" other="#x"/>
            <object name="deep"><object name="x"><Probe note="deep"/></object></object>
            <object name="x"><Probe note="child"/></object>
        </object>
        <object name="beside"><Probe note="beside" other="#x"/></object>
        <object name="x"><Probe note="in top"/></object>
    </object>)");
    // The direct child x beats the one in deep, though that comes earlier in the file.
    EXPECT_EQ(object.Find("near")->Get<Probe>()->other->note, "child");
    // There is no x below beside, so the search goes up to top, whose own child beats those inside
    // far and near.
    EXPECT_EQ(object.Find("beside")->Get<Probe>()->other->note, "in top");
}

TEST_F(TemplateTest, wires_actions_that_take_what_they_can) {
    struct Case {
        const char* press;
        ActionValue value;
        Mood mood;
        float number;
        const char* diary;
    };
    // What stands in brackets goes before the value given to Run, so Count gets 2.5 and not 7.
    // Without brackets the value is converted: true becomes 1 for a number and the word for a
    // text. A text in brackets is taken as it stands, so 007 keeps its zeros, and inner brackets,
    // spaces and dots do not end it.
    const Case cases[] = {
        {"#e.Hear(Wild)", {}, Mood::Wild, 0, ""},
        {"#e.Count(2.5) #e.Hear(Wild)", 7.0, Mood::Wild, 2.5f, ""},
        {"#e.Count", 0.5, Mood::Calm, 0.5f, ""},
        {"#e.Count #p.Write", true, Mood::Calm, 1, "p.true"},
        {"#e.Count #p.Write", std::string("12"), Mood::Calm, 12, "p.12"},
        {"#p.Write(007)", 1.5, Mood::Calm, 0, "p.007"},
        {"#p.Write(see v1.0 (new)) #p.Write", 1.5, Mood::Calm, 0, "p.see v1.0 (new) p.1.5"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.press);
        SceneObject& object = Open(R"(<object><Probe press=")" + std::string(c.press) +
                                   R"("/><object name="e"><Everything/></object>
                                      <object name="p"><Probe note="p"/></object></object>)");
        EXPECT_THAT(Template::Load("Test")->Errors(), IsEmpty());
        // Drops what the probes wrote while they were created.
        TakeDiary();
        object.Get<Probe>()->press.Run(c.value);
        const Everything& it = *object.GetDown<Everything>();
        EXPECT_EQ(it.heard, c.mood);
        EXPECT_EQ(it.number, c.number);
        EXPECT_EQ(TakeDiary(), c.diary);
    }
}

TEST_F(TemplateTest, tells_what_is_wrong_with_file_and_line_and_builds_the_rest) {
    struct Case {
        const char* line;
        const char* error;
    };
    // Each line must give exactly one error. A field set both as attribute and as element counts
    // as told twice. An object that exists but lacks the component gets another message than one
    // that does not exist.
    const Case cases[] = {
        {"<Nonsense/>", "there is no component \"Nonsense\""},
        {"<Settings/>", "there is no component \"Settings\""},
        {"<Probe colour='red'/>", "Probe has no field \"colour\""},
        {"<Probe><colour/></Probe>", "Probe has no field \"colour\""},
        {"<Probe note='a'><note>b</note></Probe>", "Probe tells twice of \"note\""},
        {"<Everything whole='many'/>", "whole: \"many\" is no such value"},
        {"<Everything truth='yes'/>", "truth: \"yes\" is no such value"},
        {"<Everything mood='Angry'/>", "mood: \"Angry\" is no such value"},
        {"<Everything reward='car'/>", "reward is a record: write it as an element"},
        {"<Everything settings='Missing'/>", "settings: \"Missing\" is no such value"},
        {"<Everything view='Missing'/>", "view: \"Missing\" is no such value"},
        {"<Probe other='#nobody'/>", "there is no object \"#nobody\""},
        {"<Probe other='rest'/>", "there is no object \"rest\""},
        {"<Everything probe='#top'/>", "\"#top\" has no such component"},
        {"<Probe press='#rest.Jump'/>", "\"#rest\" has no action \"Jump\""},
        {"<Probe press='#nobody.Write'/>", "there is no object \"#nobody\""},
        {"<Probe press='#rest.SetActive(perhaps)'/>", "\"#rest\" has no action \"SetActive(perhaps)\""},
        {"<object width='wide'/>", "width: \"wide\" is no such place"},
        {"<object anchors='north'/>", "anchors: \"north\" is no such place"},
        {"<object text='Hi'/>", "an object has no \"text\", nor has what it uses"},
        {"<object active='no'/>", "active: \"no\" is no such value"},
        {"<object use='Missing'/>", "\"Missing\" has errors"},
        {"<object use='Test'/>", "\"Test\" uses itself"},
        {"<parameter name='p' sets='#nobody.Probe.note'/>", "there is no object for parameter \"p\""},
        {"<parameter name='p' sets='Probe.colour'/>", "there is no Probe.colour for parameter \"p\""},
        {"<parameter name='p' sets='#rest.text'/>", "there is no text for parameter \"p\""},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.line);
        const LogLines log;
        // The faulty line comes second, which is the 2 in the expected message. The object rest
        // stands behind it, is the target in some cases, and must be built in spite of the error.
        SceneObject& object = Open("<object name='top'>\n" + std::string(c.line) +
                                   "\n<object name='rest'><Probe note='r'/></object></object>");
        const std::string expected = std::string("views/Test.xml:2: ") + c.error;
        EXPECT_THAT(Template::Load("Test")->Errors(), ElementsAre(expected));
        EXPECT_THAT(log.lines, testing::Contains(expected));
        EXPECT_EQ(object.Find("rest")->Get<Probe>()->note, "r");
    }
    ExpectError("views/Test.xml:2: ");
    Open("<object>\n<object></object>");
    EXPECT_THAT(Template::Load("Test")->Errors(), ElementsAre(HasSubstr("views/Test.xml:2: ")));
}

TEST_F(TemplateTest, from_a_server_may_only_show_things) {
    struct Case {
        const char* xml;
        bool isFine;
    };
    std::string deep;
    for (int i = 0; i < 100'000; ++i) deep += "<object>";
    for (int i = 0; i < 100'000; ++i) deep += "</object>";
    // Only the first is accepted. The others have a class not meant for panels, a use of another
    // template, an action without a target, a repeated attribute, broken or empty XML, and 100,000
    // nested levels, which must end in an error and not in a crash. The last entry points into
    // deep, so deep must not change from here on.
    const Case cases[] = {
        {"<object size='10 10'><Probe note='Sale: 50% off'/><object active='false'/></object>", true},
        {"<object><Everything/></object>", false},
        {"<object use='parts/Card'/>", false},
        {"<object use='parts/../../config/Gifts'/>", false},
        {"<object><Probe press='#nobody.Write'/></object>", false},
        {"<object><Probe note='a' note='b'/></object>", false},
        {"<object>", false},
        {"", false},
        {deep.c_str(), false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(std::string(c.xml).substr(0, 80));
        const LogLines log;
        EXPECT_EQ(Template::ReadPanel("sale", c.xml) != nullptr, c.isFine);
        EXPECT_EQ(log.lines.empty(), c.isFine);
    }

    // Lets the class into panels, so that the error can only come from the value of settings.
    // Slashes, a colon and a file ending each make the name count as a path.
    Classes::AddForPanels<Everything>("Frame");
    for (const char* path : {"../Gifts", "a/b", "C:Gifts", "Gifts.xml"}) {
        const std::string xml = std::string("<object><Frame settings='") + path + "'/></object>";
        const LogLines log;
        EXPECT_FALSE(Template::ReadPanel("sale", xml));
        EXPECT_THAT(log.lines, ElementsAre(HasSubstr("may not name a path")));
    }
}
