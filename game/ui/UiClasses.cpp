/*
 * Registers the components of the interface under names, so that a template can ask for one by its
 * name. The work is a single function with one line for a class, and the names are spelled just
 * like the classes. It has to run before the first template that uses them is loaded.
 */
#include "game/ui/UiClasses.h"

#include "engine/scene/Classes.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/CoffeeCup.h"
#include "game/ui/DialogManager.h"
#include "game/ui/GlobalWindowManager.h"
#include "game/ui/chat/ChatPacksSmileyContent.h"
#include "game/ui/chat/MessageCloudButton.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/dialogs/DialogBack.h"
#include "game/ui/dialogs/LoadingBehavior.h"
#include "game/ui/dialogs/NewRingDialog.h"
#include "game/ui/dialogs/RoomField.h"
#include "game/ui/dialogs/SpecialDialogs.h"
#include "game/ui/dialogs/UniversalLevelDialog.h"
#include "game/ui/dialogs/ZezedaRiravDialog.h"
#include "game/ui/sound/ButtonPlaySoundBehavior.h"
#include "game/ui/sound/MusicRoomConverter.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/sound/UIPlaySoundBehavior.h"
#include "game/ui/sound/ZozudoSignboardSound.h"
#include "game/ui/texts/DocumentLinks.h"
#include "game/ui/texts/LocalizationResourcesLinks.h"
#include "game/ui/texts/LocalizationToggleUI.h"
#include "game/ui/texts/LocalizedUIText.h"

// A new component needs its header above and a line here. The strings are what templates refer to,
// so if a class is renamed, either its string stays or the templates change with it.
void AddUiClasses() {
    Classes::Add<AmountView>("AmountView");
    Classes::Add<BigLoadingBehaviour>("BigLoadingBehaviour");
    Classes::Add<ButtonPlaySoundBehavior>("ButtonPlaySoundBehavior");
    Classes::Add<BuyDialogBehavior>("BuyDialogBehavior");
    Classes::Add<ChatPacksSmileyContent>("ChatPacksSmileyContent");
    Classes::Add<CoffeeCup>("CoffeeCup");
    Classes::Add<DialogBack>("DialogBack");
    Classes::Add<DialogManager>("DialogManager");
    Classes::Add<FacebookLogInDialog>("FacebookLogInDialog");
    // The class has no code of its own but must still be known by name: VectorUtility searches the
    // scene for it to measure places in its rectangle.
    Classes::Add<GlobalWindowManager>("GlobalWindowManager");
    Classes::Add<LanguageSettingsDialog>("LanguageSettingsDialog");
    Classes::Add<LoadingBehavior>("LoadingBehavior");
    Classes::Add<DocumentLinks>("DocumentLinks");
    Classes::Add<LocalizationResourcesLinks>("LocalizationResourcesLinks");
    Classes::Add<LocalizationToggleUI>("LocalizationToggleUI");
    Classes::Add<LocalizedUIText>("LocalizedUIText");
    Classes::Add<MessageCloudButton>("MessageCloudButton");
    Classes::Add<MusicRoomConverter>("MusicRoomConverter");
    Classes::Add<NewRingDialog>("NewRingDialog");
    Classes::Add<RewardBonusDialog>("RewardBonusDialog");
    Classes::Add<RoomField>("RoomField");
    // Its lists of music and effects arrive through Fields, from the template that names it.
    Classes::Add<SoundManager>("SoundManager");
    Classes::Add<UIPlaySoundBehavior>("UIPlaySoundBehavior");
    Classes::Add<UniversalDialog>("UniversalDialog");
    Classes::Add<UniversalImageDialog>("UniversalImageDialog");
    Classes::Add<UniversalLevelDialog>("UniversalLevelDialog");
    // Derives from UniversalDialog, yet needs its own line, because a name stands for exactly one
    // class.
    Classes::Add<UniversalYesNoDialog>("UniversalYesNoDialog");
    Classes::Add<ZezedaRiravInterstitialDialog>("ZezedaRiravInterstitialDialog");
    Classes::Add<ZezedaRiravPushDialog>("ZezedaRiravPushDialog");
    Classes::Add<ZozudoSignboardSound>("ZozudoSignboardSound");
}
