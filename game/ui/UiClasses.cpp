#include "game/ui/UiClasses.h"

#include "engine/scene/Classes.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/BlinkAnimation.h"
#include "game/ui/ColorfulUIData.h"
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
#include "game/ui/texts/LocalizedUIText.h"

void AddUiClasses() {
    Classes::Add<BigLoadingBehaviour>("BigLoadingBehaviour");
    Classes::Add<BlinkAnimation>("BlinkAnimation");
    Classes::Add<ButtonPlaySoundBehavior>("ButtonPlaySoundBehavior");
    Classes::Add<ColorfulUIData>("ColorfulUIData");
    Classes::Add<DialogBack>("DialogBack");
    Classes::Add<DialogManager>("DialogManager");
    Classes::Add<GlobalWindowManager>("GlobalWindowManager");
    Classes::Add<LoadingBehavior>("LoadingBehavior");
    Classes::Add<LocalizedUIText>("LocalizedUIText");
    Classes::Add<MusicRoomConverter>("MusicRoomConverter");
    Classes::Add<SoundManager>("SoundManager");
    Classes::Add<SwitchByDailyMissionAbTest>("SwitchByDailyMissionAbTest");
    Classes::Add<UIPlaySoundBehavior>("UIPlaySoundBehavior");
    Classes::Add<UniversalDialog>("UniversalDialog");
    Classes::Add<UniversalYesNoDialog>("UniversalYesNoDialog");
    Classes::Add<ZozudoSignboardSound>("ZozudoSignboardSound");
}
