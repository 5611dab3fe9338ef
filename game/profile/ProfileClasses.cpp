#include "game/profile/ProfileClasses.h"

#include "engine/scene/Classes.h"
#include "game/profile/AvatarImage.h"
#include "game/profile/AvatarInfo.h"
#include "game/profile/CountryCodes.h"
#include "game/profile/LevelBadgeUI.h"
#include "game/profile/LevelInfo.h"
#include "game/profile/OwnPortrait.h"
#include "game/profile/PlayerInfoStatisticElement.h"
#include "game/profile/PlayerName.h"
#include "game/profile/RingInfo.h"
#include "game/profile/XpView.h"

void AddProfileClasses() {
    Classes::Add<AvatarImage>("AvatarImage");
    Classes::Add<AvatarInfo>("AvatarInfo");
    Classes::Add<CountryCodes>("CountryCodes");
    Classes::Add<LevelBadgeUI>("LevelBadgeUI");
    Classes::Add<LevelInfo>("LevelInfo");
    Classes::Add<OwnPortrait>("OwnPortrait");
    Classes::Add<PlayerInfoStatisticElement>("PlayerInfoStatisticElement");
    Classes::Add<PlayerName>("PlayerName");
    Classes::Add<RingInfo>("RingInfo");
    Classes::Add<XpView>("XpView");
}
