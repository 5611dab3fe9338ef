#include "engine/scene/Classes.h"
#include "engine/scene/Event.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

// An offer that can be taken for a minute.
class LuckyMinute : public Component {
public:
    Event<> OnTaken;

    void Take() {
        OnTaken.Raise();
        Object().Destroy();
    }

    void Fields(FieldList& f) override {
        f("seconds", seconds);
        f("time", time);
        f.Action("Take", &LuckyMinute::Take);
    }

protected:
    void Enabled() override { Start(CountDown()); }

private:
    Routine CountDown() {
        for (int left = seconds; left > 0; --left) {
            time->Print("0:{:02}", left);
            co_await Seconds(1);
        }
        Object().Destroy();
    }

    int seconds = 60;
    Ref<Text> time;
};

const fs::path repository = fs::canonical(Files::ResourceFolder() / "views").parent_path().parent_path();

// The examples of engine/README.md in one language.
std::vector<std::string> Examples(const std::string& language) {
    const std::string page = Files::Read(repository / "engine/README.md").value();
    const std::string opening = "```" + language + "\n";
    std::vector<std::string> examples;
    for (std::size_t at = 0; (at = page.find(opening, at)) != page.npos;) {
        at += opening.size();
        examples.push_back(page.substr(at, page.find("```", at) - at));
    }
    return examples;
}

// The game's resources with one more view.
void AddView(const std::string& name, const std::string& xml) {
    const fs::path own = fs::temp_directory_path() / ("pipwright-readme-" + std::to_string(getpid()));
    for (const auto& entry : fs::directory_iterator(Files::ResourceFolder())) {
        if (entry.path().filename() == "views") continue;
        fs::create_directories(own);
        fs::create_symlink(entry.path(), own / entry.path().filename());
    }
    fs::create_directories(own / "views");
    fs::create_symlink(repository / "assets/views/parts", own / "views/parts");
    Files::SetResourceFolder(own);
    Files::Write(own / "views" / (name + ".xml"), xml);
}

struct Buyer : Host {
    int taken = 0;
    void Take() { ++taken; }
};

}

TEST(Readme, has_examples_that_work) {
    const std::string thisFile = Files::Read(repository / "tests/engine/ReadmeTest.cpp").value();
    const std::vector<std::string> code = Examples("cpp"), views = Examples("xml");
    ASSERT_EQ(code.size(), 1);
    ASSERT_EQ(views.size(), 1);
    EXPECT_THAT(thisFile, testing::HasSubstr(code[0]));

    AddAllClasses();
    Classes::Add<LuckyMinute>("LuckyMinute");
    AddView("LuckyMinute", views[0]);
    const Ref<Template> view = Template::Load("LuckyMinute");
    EXPECT_THAT(view->Errors(), testing::IsEmpty());

    const Ref<SceneObject> missed = &view->Create(), taken = &view->Create();
    Buyer buyer;
    taken->Get<LuckyMinute>()->OnTaken.Add(&buyer, &Buyer::Take);
    for (int i = 0; i < 10; ++i) Frames::Run(1);
    EXPECT_EQ(taken->GetDown<Button>()->Object().GetDown<Text>()->text, "Take it");
    taken->GetDown<Button>()->Click();
    Frames::Run(1);
    EXPECT_EQ(buyer.taken, 1);
    EXPECT_FALSE(taken);

    EXPECT_EQ(missed->Find("Card/time")->Get<Text>()->text, "0:49");
    for (int i = 0; i < 50; ++i) Frames::Run(1);
    EXPECT_FALSE(missed);
    fs::remove_all(Files::ResourceFolder());
}
