/*
 * Registers the profile classes under the names by which templates call for them.
 * AddProfileClasses creates no objects, but it has to run before a template that uses one of these
 * names is read.
 */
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
#include "game/profile/items/PlayerInfoBonesBlock.h"
#include "game/profile/items/PlayerInfoBonesBlockElement.h"
#include "game/profile/items/PlayerInfoRingsBlock.h"
#include "game/profile/items/PlayerInfoRingsBlockElement.h"
#include "game/profile/items/RingBlockElement.h"
#include "game/profile/items/RingElementDescriptionController.h"
#include "game/profile/items/RingsBlock.h"
#include "game/profile/items/RingsWindowBehavior.h"
#include "game/profile/statistics/PlayerInfoStatisticPageDefault.h"
#include "game/profile/statistics/ProfileStats.h"

// Each text is spelled like its class. Nothing ties the two together for the compiler, so a class
// renamed in code needs its templates changed as well if the text is to follow. The list is in
// alphabetical order, which makes a missing or doubled entry easy to spot.
void AddProfileClasses() {
    Classes::Add<AvatarImage>("AvatarImage");
    Classes::Add<AvatarInfo>("AvatarInfo");
    // The classes that end in Stat have no header of their own name among the includes; they come
    // in with the headers for statistics.
    Classes::Add<AvatarStat>("AvatarStat");
    Classes::Add<ChipsStat>("ChipsStat");
    // A data asset and not a component: it is loaded from a path with CountryCodes::Load.
    Classes::Add<CountryCodes>("CountryCodes");
    Classes::Add<CountryStat>("CountryStat");
    Classes::Add<ForfeitStat>("ForfeitStat");
    Classes::Add<LevelBadgeUI>("LevelBadgeUI");
    // Other components reach this one through LevelInfo::I, which its Created sets, so it must
    // have been created before they ask for a level's badge.
    Classes::Add<LevelInfo>("LevelInfo");
    Classes::Add<LoseStat>("LoseStat");
    Classes::Add<OwnPortrait>("OwnPortrait");
    Classes::Add<PlayerInfoBonesBlock>("PlayerInfoBonesBlock");
    Classes::Add<PlayerInfoBonesBlockElement>("PlayerInfoBonesBlockElement");
    Classes::Add<PlayerInfoRingsBlock>("PlayerInfoRingsBlock");
    Classes::Add<PlayerInfoRingsBlockElement>("PlayerInfoRingsBlockElement");
    Classes::Add<PlayerInfoStatisticElement>("PlayerInfoStatisticElement");
    Classes::Add<PlayerInfoStatisticPageDefault>("PlayerInfoStatisticPageDefault");
    Classes::Add<PlayerName>("PlayerName");
    Classes::Add<RingBlockElement>("RingBlockElement");
    Classes::Add<RingElementDescriptionController>("RingElementDescriptionController");
    Classes::Add<RingInfo>("RingInfo");
    Classes::Add<RingsBlock>("RingsBlock");
    Classes::Add<RingsWindowBehavior>("RingsWindowBehavior");
    Classes::Add<TotalGamesStat>("TotalGamesStat");
    Classes::Add<UserNameStat>("UserNameStat");
    Classes::Add<WinRateStat>("WinRateStat");
    Classes::Add<WinStat>("WinStat");
    Classes::Add<XpView>("XpView");
}
