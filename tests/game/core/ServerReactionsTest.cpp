/*
 * Raises the event of an accepted challenge twice and reads the dialog, which must name the other
 * player, whichever side of the challenge the signed-in player is on.
 */
#include "engine/ui/Text.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/net/NetworkService.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalDialog.h"
#include "tests/game/core/RunningGame.h"

TEST_F(RunningGame, tells_each_of_two_friends_whom_he_is_about_to_play) {
    OpenMenu();
    Run(6);
    // Ana is the signed-in player. As challenger she must read the challenged name, Eve; when bob
    // is the challenger she must read his, Bob.
    for (const auto& [challenger, name] : {std::pair("ana", "Eve"), {"bob", "Bob"}}) {
        ChallengeData& challenge = Data().Challenge();
        challenge.challengerId = challenger;
        challenge.challengerName = "Bob";
        challenge.challengedName = "Eve";
        Services::Get<NetworkService>()->OnChallengeAccepted.Raise("Hawaii");
        Run(0.5);
        const Ref<Text> message =
            Scenes::Find<UniversalDialog>()->Object().Find("card/message")->GetDown<Text>();
        EXPECT_EQ(message->text, name + std::string(" is coming to the table."));
        DialogManager::Instance->CloseAllOpenDialogs();
        Run(1);
    }
}
