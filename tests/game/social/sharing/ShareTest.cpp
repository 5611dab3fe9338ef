/*
 * Clicks the share button in the results window and reads the text that reached DesktopSharing,
 * then checks which event is shared for a ring.
 */
#include "engine/services/DesktopSharing.h"
#include "engine/ui/Button.h"
#include "game/data/SettingsData.h"
#include "game/social/sharing/CopiedNote.h"
#include "game/social/sharing/ShareData.h"
#include "tests/game/results/ResultsWindow.h"

#include <gmock/gmock.h>

using testing::EndsWith;

// Ana shares what she sees.
using ShareTest = ResultsWindow;

TEST_F(ShareTest, tells_how_the_match_has_ended_and_that_it_was_copied) {
    for (const auto& [ending, link] : {std::pair(Ending{.hasWon = true}, "/WinOnlineGame"),
                                       {Ending{.hasWon = true, .isAgainstRobot = true}, "/BeatRobot"},
                                       {Ending{}, "/LoseGame"}}) {
        // The window is opened anew for each ending, so the last shared text belongs to this
        // click.
        ShowHub(GameState::Victory);
        MainManager::I->SetLostConnectionGame(false);
        ShowResults(ending);
        window->Find("share")->Get<Button>()->Click();
        Wait(0.5);
        const std::string& text =
            dynamic_cast<DesktopSharing&>(*Services::Get<ISharing>()).shared.back().text;
        EXPECT_THAT(text, EndsWith(link));
        EXPECT_EQ(std::ranges::count(text, '\n'), 1) << "a few words, and the link below";
        // Exactly one, also in the later rounds: notes must not pile up.
        EXPECT_EQ(Scenes::FindAll<CopiedNote>().size(), 1);
    }
    Wait(4);
    EXPECT_FALSE(Scenes::Find<CopiedNote>());
}

TEST_F(ShareTest, names_the_ring_that_she_has_won) {
    // A reference into the settings, so setting it changes what GetShareRingData() reads.
    std::string& ring = data.Settings().OldUiFlow.WonRingId;
    // An empty or unknown id falls back to the first Zozudo ring.
    for (const auto& [id, event] : {std::pair("", ShareEvent::UnlockedRingZozudo1),
                                    {"hawaii", ShareEvent::UnlockedRingHawaii1},
                                    {"of another version", ShareEvent::UnlockedRingZozudo1}}) {
        ring = id;
        EXPECT_EQ(ShareData::GetShareRingData(), event) << id;
    }
}
