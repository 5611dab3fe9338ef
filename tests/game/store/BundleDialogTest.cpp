/*
 * Opens the next-room offer, ends it in seven ways and checks what the one who offered it hears:
 * one word for a closing or a purchase, nothing when the time runs out. Closing and buying report
 * through separate callbacks that add to the same string, so a wrong or repeated report shows in
 * the text.
 */
#include "engine/input/Keys.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "game/store/offers/NextRoomDialog.h"
#include "game/store/offers/NextRoomView.h"
#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

using Dialogs = DialogManager;

struct BundleDialogTest : OnlinePlayer {
    std::string heard;

    BundleDialogTest() { ShowDialogs(); }

    Callback<> Hear(std::string what) {
        // Appends instead of assigning, so a callback that ran twice would leave "closedclosed".
        return {this, [this, what] { heard += what; }};
    }
    static Ref<BundleDialog> Shown() { return Scenes::Find<BundleDialog>(); }
    static void PressClose() { Shown()->Object().Find("card/buttons/close")->Get<Button>()->Click(); }
};

}

TEST_F(BundleDialogTest, whoever_offers_something_hears_once_how_it_ended) {
    struct Case {
        const char* name;
        void (*end)();
        const char* heard;
    };
    // The last case waits these 20 seconds on top of the half second before it, so the time is
    // surely over.
    constexpr int secondsLeft = 20;
    for (const Case& c : {
             Case{"its button", &PressClose, "closed"},
             Case{"twice", [] { PressClose(), Shown()->Close(); }, "closed"},
             Case{"the back key", [] { Keys::Press(Keys::Key::Back); }, "closed"},
             Case{"a more important dialog", [] { Dialogs::Instance->ShowPreChallengeRoomDialog("Ana", {}); },
                  "closed"},
             Case{"another screen", [] { Dialogs::Instance->CloseAllOpenDialogs(); }, "closed"},
             Case{"a purchase", [] { Shown()->BeBought(), Shown()->Close(); }, "bought"},
             Case{"the end of its time", [] { Wait(secondsLeft); }, ""},
         }) {
        SCOPED_TRACE(c.name);
        heard.clear();
        Dialogs::Instance->ShowNextRoomDialog({{"chips", 2, 25000}, "Hawaii"}, Hear("closed"), secondsLeft);
        Shown()->OnBought = Hear("bought");
        Wait(0.5);
        c.end();
        Wait(1);
        EXPECT_EQ(heard, c.heard);
        EXPECT_FALSE(Shown());
        // A case can leave another dialog open, as the more important one does; it has to go
        // before the next offer.
        Dialogs::Instance->CloseAllOpenDialogs();
        Wait(1);
    }
}
