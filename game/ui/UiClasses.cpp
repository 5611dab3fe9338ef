#include "game/ui/UiClasses.h"

#include "engine/scene/Classes.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogBack.h"
#include "game/ui/DialogManager.h"
#include "game/ui/GlobalWindowManager.h"
#include "game/ui/LoadingBehavior.h"
#include "game/ui/SwitchByDailyMissionAbTest.h"
#include "game/ui/UniversalDialog.h"
#include "game/ui/UniversalYesNoDialog.h"
#include "game/ui/sound/ButtonPlaySoundBehavior.h"
#include "game/ui/sound/MusicRoomConverter.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/sound/UIPlaySoundBehavior.h"
#include "game/ui/sound/ZozudoSignboardSound.h"
#include "game/ui/texts/DropdownLocalization.h"
#include "game/ui/texts/LocaleManager.h"
#include "game/ui/texts/LocalizationResourcesLinks.h"
#include "game/ui/texts/LocalizationToggleUI.h"
#include "game/ui/texts/LocalizedUIText.h"
#include "game/ui/texts/PlatformStringConfig.h"

void AddUiClasses() {
    Classes::Add<BigLoadingBehaviour>("BigLoadingBehaviour");
    Classes::Add<ButtonPlaySoundBehavior>("ButtonPlaySoundBehavior");
    Classes::Add<DialogBack>("DialogBack");
    Classes::Add<DialogManager>("DialogManager");
    Classes::Add<DropdownLocalization>("DropdownLocalization");
    Classes::Add<GlobalWindowManager>("GlobalWindowManager");
    Classes::Add<LoadingBehavior>("LoadingBehavior");
    Classes::Add<LocaleManager>("LocaleManager");
    Classes::Add<LocalizationResourcesLinks>("LocalizationResourcesLinks");
    Classes::Add<LocalizationToggleUI>("LocalizationToggleUI");
    Classes::Add<LocalizedUIText>("LocalizedUIText");
    Classes::Add<MusicRoomConverter>("MusicRoomConverter");
    Classes::Add<PlatformStringConfig>("PlatformStringConfig");
    Classes::Add<SoundManager>("SoundManager");
    Classes::Add<SwitchByDailyMissionAbTest>("SwitchByDailyMissionAbTest");
    Classes::Add<UIPlaySoundBehavior>("UIPlaySoundBehavior");
    Classes::Add<UniversalDialog>("UniversalDialog");
    Classes::Add<UniversalYesNoDialog>("UniversalYesNoDialog");
    Classes::Add<ZozudoSignboardSound>("ZozudoSignboardSound");
}
