#include "game/table/ActiveBone.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/table/BoneSkinInfo.h"

void ActiveBone::Created() {
    if (const Ref<NetworkService> network = Services::Get<NetworkService>()) {
        network->OnProfileInfoUpdate.Add(this, &ActiveBone::Init);
    }
    Init();
}

void ActiveBone::Init() {
    if (BoneSkinInfo::I) BoneSkinInfo::I->SetCurrentBoneSkin(Services::Get<IDataService>()->Player().activeBone);
}
