/*
 * Checks how a panel's buttons and texts, listed in its view under ids, are filled by the game.
 * The view is read from the string below, without a file, and the tests then call the handler by
 * id or by place in the list and read the texts back from the objects. The keys that it refuses
 * matter as much as those it takes.
 */
#include "game/store/panels/UIPanelHandler.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

using Texts = UIPanelHandler::Texts;

// The list of buttons holds the special cases: "close" stands there twice, for two buttons, and
// "gift" has a title but no button. The first title starts hidden, and the subtitle starts with a
// text.
constexpr std::string_view panel = R"(
<object name="Offer">
    <UIPanelHandler>
        <buttonsData>
            <b id="buy" button="#buy" title="#title" subTitle="#subtitle">
                <additionalTextData><t label="#price"/><t labelTextMesh="#saving"/></additionalTextData>
            </b>
            <b id="close" button="#close"/>
            <b id="close" button="#privacy"/>
            <b id="gift" title="#giftTitle"/>
        </buttonsData>
        <localizedTextData><t id="offer_header" label="#header"/><t id="offer_rules" labelTextMesh="#rules"/></localizedTextData>
        <localizedTextWithParamsData><t id="time" labelTextMesh="#time"/><t id="amount" label="#amount"/></localizedTextWithParamsData>
    </UIPanelHandler>
    <object name="buy"><Button/></object>
    <object name="title" active="false"><Text text="Buy"/></object>
    <object name="subtitle"><Text text="now"/></object>
    <object name="price"><Text/></object>
    <object name="saving"><Text/></object>
    <object name="close"><Button/></object>
    <object name="privacy"><Button/></object>
    <object name="giftTitle"><Text/></object>
    <object name="header"><Text/></object>
    <object name="rules"><Text/></object>
    <object name="time"><Text/></object>
    <object name="amount"><Text/></object>
</object>)";

struct UIPanelHandlerTest : testing::Test, Host {
    // The order of these members counts: the object is made from the template, and the handler is
    // found on the object.
    Own<Template> offer = ReadOffer();
    SceneObject& object = offer->Create();
    UIPanelHandler& handler = *object.Get<UIPanelHandler>();
    std::string pressed;

    static Own<Template> ReadOffer() {
        // The classes have to be known before the panel that names them is read.
        AddAllClasses();
        return Template::ReadPanel("Offer", panel);
    }
    Callback<> Press(char letter) {
        // Each callback leaves its own letter, so the string tells which ones ran and how often.
        return {this, [this, letter] { pressed += letter; }};
    }
    std::string TextOf(const char* name) const { return object.Find(name)->Get<Text>()->text; }
    bool IsShown(const char* name) const { return object.Find(name)->IsActive(); }
};

}

TEST_F(UIPanelHandlerTest, the_game_gives_a_button_its_work_and_its_texts) {
    // The title is switched on as it gets its text, and the empty subtitle changes nothing. There
    // are only two labels for further texts, so "more" is left out.
    EXPECT_TRUE(handler.SetupButtonCallback("buy", Press('a'), "Only today", "", {"$2", "-50%", "more"}));
    EXPECT_TRUE(IsShown("title"));
    EXPECT_EQ(TextOf("title"), "Only today");
    EXPECT_EQ(TextOf("subtitle"), "now") << "an empty one stays";
    EXPECT_EQ(TextOf("price"), "$2");
    EXPECT_EQ(TextOf("saving"), "-50%");
    handler.SetupButtonCallback(0, Press('b'), std::string("{0} for {1}"), Texts{"500", "$1"});
    EXPECT_EQ(TextOf("title"), "500 for $1");
    // Pieces and values take turns: "Get ", "500", " now", ".". The third piece has no value to go
    // with it and is dropped.
    handler.SetupButtonCallback(0, Press('c'), Texts{"Get ", " now", "!"}, Texts{"500", "."});
    EXPECT_EQ(TextOf("title"), "Get 500 now.");
    object.Find("buy")->Get<Button>()->Click();
    // A new callback replaces the old one; if they added up, this would be "abc".
    EXPECT_EQ(pressed, "c") << "the last one counts";
}

TEST_F(UIPanelHandlerTest, buttons_without_work_are_hidden_with_their_texts) {
    // Even an empty callback counts as work and keeps both buttons with this id. "buy" was never
    // set up, so it goes with all of its texts, and so does the title of "gift".
    handler.SetupButtonCallback("close", {});
    handler.HideUnusedButtons();
    EXPECT_TRUE(IsShown("close"));
    EXPECT_TRUE(IsShown("privacy")) << "it has the same id";
    for (const char* name : {"buy", "title", "subtitle", "price", "saving", "giftTitle"}) {
        EXPECT_FALSE(IsShown(name)) << name;
    }
}

TEST_F(UIPanelHandlerTest, what_the_panel_does_not_have_is_refused) {
    // "gift" is listed but has no button, and "sell" is not listed at all. The four entries have
    // the places 0 to 3, so -1 and 4 lie just outside.
    for (const UIPanelHandler::Key& key : {UIPanelHandler::Key("gift"), UIPanelHandler::Key("sell"),
                                           UIPanelHandler::Key(-1), UIPanelHandler::Key(4)}) {
        EXPECT_FALSE(handler.SetupButtonCallback(key, Press('x')));
        EXPECT_FALSE(handler.HideButton(key));
        EXPECT_FALSE(handler.SetLocalizedTextWithParams(key, std::string("{0}"), Texts{"x"}));
    }
}

TEST_F(UIPanelHandlerTest, texts_come_in_the_order_of_their_keys) {
    EXPECT_THAT(handler.GetTextLocalizations(), ElementsAre("offer_header", "offer_rules"));
    // With fewer texts than places the rest are not given, and with more the last are dropped: "B"
    // goes to the rules and "C" nowhere.
    handler.SetLocalizations({"Great offer"});
    EXPECT_EQ(TextOf("header"), "Great offer");
    handler.SetLocalizations({"A", "B", "C"});
    EXPECT_EQ(TextOf("rules"), "B");

    // Place 0 is refused here, while the id of that same entry works. Place 1 leads to "amount".
    EXPECT_FALSE(handler.SetLocalizedTextWithParams(0, std::string("Ends in {0}"), Texts{"5 min"}));
    EXPECT_TRUE(handler.SetLocalizedTextWithParams("time", std::string("Ends in {0}"), Texts{"5 min"}));
    EXPECT_EQ(TextOf("time"), "Ends in 5 min");
    // Pieces and values take turns here as well, which gives "x" and then "500".
    EXPECT_TRUE(handler.SetLocalizedTextWithParams(1, Texts{"x"}, Texts{"500"}));
    EXPECT_EQ(TextOf("amount"), "x500");
}
