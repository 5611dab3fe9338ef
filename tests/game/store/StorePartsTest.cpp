// Parts of the store that its present pages do without, or show only to some.

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/menu/MainMenuManager.h"
#include "game/shelf/store/pages/TabStoreContainer.h"
#include "game/store/CurrencyInfo.h"
#include "game/store/pages/StoreCurrencyImages.h"
#include "game/ui/theme/ColorfulUIData.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"
#include "tests/game/core/RunningGame.h"

#include <fmt/format.h>

namespace {

// Builds small views from text inside the running menu, so that parts of the store can be tried
// without a page that has them.
struct StorePartsTest : RunningGame {
    StorePartsTest() {
        OpenMenu();
        Run(3);
    }

    static SceneObject& Create(const std::string& xml) {
        // Each view is written to the same path. Without ForgetAll, a template that was read
        // before could be used again in place of the new text. The short run lets the parts start
        // before the test touches them.
        WriteAsset("views/Part.xml", xml);
        Template::ForgetAll();
        SceneObject& part = Template::Load("Part")->Create(MainMenuManager::I->Object().Find("screens"));
        Run(0.1);
        return part;
    }
};

}

TEST_F(StorePartsTest, tabs_lead_to_the_tile_skins_of_their_kind_one_after_the_other) {
    ExpectError("There is no sound"); // beside the views of this test
    std::string tabs, pages;
    for (const char* kind : {"Classic", "Numeric", "Stripes"}) {
        // The tab bears the name of its kind and the page the same name after "of". The pairs
        // below join the two, and shown() tells pages from tabs by that prefix.
        tabs += fmt::format(
            R"(<object name="{0}"><Button/><TabStoreBonesBehavior target="{0}" tabPageContainer="#tabs"/>
            <Animator><state name="Normal"/><state name="Chosen"/></Animator></object>)",
            kind);
        pages += fmt::format(
            R"(<object name="of{0}" active="{1}"><TabStorePageBehavior/><Animator><state name="On"/>
            <state name="ShowPrev"/><state name="ShowNext"/><state name="HidePrev"/><state name="HideNext"/></Animator></object>)",
            kind, kind == std::string_view("Classic"));
    }
    const SceneObject& store = Create(R"(<object name="tabs"><TabStoreContainer><tabTargetPairs>
        <p tab="#Classic" target="#ofClassic"/><p tab="#Numeric" target="#ofNumeric"/><p tab="#Stripes" target="#ofStripes"/>
        </tabTargetPairs></TabStoreContainer>)" +
                                      tabs + pages + "</object>");
    // Calls the tab itself and not its button, so a press arrives even where the button would not
    // take it.
    const auto press = [&](const char* tab) { store.Find(tab)->Get<TabStoreBonesBehavior>()->Press(); };
    const auto shown = [&] {
        std::string names;
        // Every active page is listed, so a page that failed to hide would show up beside the new
        // one.
        for (const SceneObject* part : store.Children()) {
            if (part->name.starts_with("of") && part->IsActive()) names += part->name + " ";
        }
        return names;
    };
    // The tab whose page is open cannot be pressed again; it is freed once another one is chosen.
    EXPECT_FALSE(store.Find("Classic")->Get<Button>()->isInteractable);
    // The second press comes while the pages still change and is dropped, not kept for later: 0.4
    // s on, only Stripes is shown. The same press works once the change is over.
    press("Stripes");
    press("Numeric"); // too early
    Run(0.4);
    EXPECT_EQ(shown(), "ofStripes ");
    EXPECT_TRUE(store.Find("Classic")->Get<Button>()->isInteractable);
    press("Numeric");
    Run(0.4);
    EXPECT_EQ(shown(), "ofNumeric ");
}

TEST_F(StorePartsTest, parts_come_back_in_the_colours_of_the_room) {
    SceneObject& part = Create(R"(<object name="part">
        <StoreColorfulUI MenuMainColorObjects="#one" MenuTransparentMainColorObjects="#two"/>
        <object name="one"><Image/></object><object name="two"><Image/></object></object>)");
    Run(1);
    const Color before = part.Find("two")->Get<Image>()->color;
    ColorfulUIData::I->RoomMainColor = Color::Hex(0x123456);
    // An alpha of 0 stands for no colour, so "#two" has to keep what it had before.
    ColorfulUIData::I->RoomTransparentColor.a = 0; // a room without one
    // The part is hidden while the colours go back to their defaults, and must still come back in
    // those of the room.
    part.SetActive(false);
    ColorfulUIData::I->BackToDefault(); // as the menu does when the player leaves the rooms
    part.SetActive(true);
    // Checked before any frame runs, so the part never shows a wrong colour first, and again a
    // second later, in case something repaints it.
    EXPECT_EQ(part.Find("one")->Get<Image>()->color, Color::Hex(0x123456));
    Run(1);
    EXPECT_EQ(part.Find("one")->Get<Image>()->color, Color::Hex(0x123456));
    EXPECT_EQ(part.Find("two")->Get<Image>()->color, before);
}

TEST_F(StorePartsTest, a_place_beyond_the_pictures_of_packs_has_the_first_one) {
    const StoreCurrencyImages::List list = {Picture::Load("pack-chips-1"), Picture::Load("pack-chips-2")};
    EXPECT_EQ(StoreCurrencyImages::GetImage(list, 1), list[1]);
    // In a list of two, place 7 falls back to the first picture. A negative place has none, and
    // neither has an empty list, which has no first one to fall back to.
    EXPECT_EQ(StoreCurrencyImages::GetImage(list, 7), list[0]);
    EXPECT_FALSE(StoreCurrencyImages::GetImage(list, -1));
    EXPECT_FALSE(StoreCurrencyImages::GetImage({}, 0));
}

TEST_F(StorePartsTest, prizes_that_are_no_currency_have_no_icon) {
    EXPECT_EQ(CurrencyInfo::I->GetIcon(MiniGamePrizeType::Token), Picture::Load("currency-token"));
    // The error is announced before the call that logs it. The result is then empty and not the
    // icon of some other prize.
    ExpectError("no data for Avatar");
    EXPECT_FALSE(CurrencyInfo::I->GetIcon(MiniGamePrizeType::Avatar));
}
