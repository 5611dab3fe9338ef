#include "engine/scene/Classes.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace {

std::vector<std::string> steps;

struct Diary : Component {
    std::string note = "-";
    Ref<Diary> friendly;
    Actions press;

    void Fields(FieldList& f) override {
        f("note", note);
        f("friendly", friendly);
        f("press", press);
        f.Action("Write", &Diary::Write);
    }
    void Write(const std::string& text) { steps.push_back(note + " writes " + text); }
    void Created() override { steps.push_back(note + " created"); }
    void Enabled() override { steps.push_back(note + " enabled"); }
    void Started() override { steps.push_back(note + " started"); }
    void Disabled() override { steps.push_back(note + " disabled"); }
    void Destroyed() override { steps.push_back(note + " destroyed"); }
};

void WriteTemplate(const std::string& path, const std::string& text) {
    Files::SetResourceFolder(std::filesystem::temp_directory_path() / ("pipwright-test-" + std::to_string(getpid())));
    Files::Write(Files::ResourceFolder() / path, text);
}

}

TEST(Scene, opens_and_closes_in_order) {
    Classes::Add<Diary>("Diary");
    WriteTemplate("views/Leaf.xml", R"(<object name="leaf" size="10 20"><Diary note="leaf"/>
        <parameter name="note" sets="Diary.note"/></object>)");
    WriteTemplate("scenes/First.xml", R"(<scene>
        <object name="root" anchors="stretch"><Diary note="root" friendly="#b" press="#b.Write(hello) #a.Write"/>
            <object name="a" use="Leaf" note="a" left="5"/>
            <object name="b" use="Leaf" right="5"><Diary note="b"/></object>
        </object></scene>)");
    Scenes::Load("First");
    Frames::Run(0.1);
    const std::vector<std::string> opened = {"root created", "root enabled", "a created", "a enabled", "b created", "b enabled"};
    EXPECT_EQ(steps, opened);
    EXPECT_TRUE(Template::Load("scenes/First")->Errors().empty());

    const Ref<Diary> root = Scenes::Find<Diary>();
    ASSERT_TRUE(root);
    EXPECT_EQ(root->friendly->note, "b");
    root->Object().SetSize({100, 50});
    EXPECT_EQ(Scenes::FindObject("root/a")->Rectangle().size, glm::vec2(10, 20));
    EXPECT_EQ(Scenes::FindObject("root/b")->Position().x, 40);

    steps.clear();
    root->press.Run(std::string("there"));
    EXPECT_EQ(steps, (std::vector<std::string>{"b writes hello", "a writes there"}));

    steps.clear();
    root->Object().Destroy();
    EXPECT_TRUE(root);
    Frames::Run(0.1);
    EXPECT_FALSE(root);
    EXPECT_EQ(steps, (std::vector<std::string>{"root started", "a started", "b started", "root disabled", "a disabled", "b disabled", "root destroyed", "a destroyed", "b destroyed"}));
}
