/*
 * Makes its object active when the presence of daily missions equals the flag. It decides on being
 * enabled and again when the profile is updated.
 */
#include "game/shelf/ui/SwitchByDailyMissionAbTest.h"

#include "engine/scene/SceneObject.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1954.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

void SwitchByDailyMissionAbTest::Enabled() {
    Services::Get<NetworkService>()->OnProfileUpdated.AddForNow(this, &SwitchByDailyMissionAbTest::DoSwitch);
    // With the main connection lost, the object stays as it is until a profile update.
    if (!Situation::LostConnectionMain()) DoSwitch();
}

void SwitchByDailyMissionAbTest::DoSwitch() {
    const Ref<IDataService> data = Services::Get<IDataService>();
    Object().SetActive(HasDailyMissions(data->RemoteConfig(), data->Player()) == activeIfDailyMissionsOn);
}
