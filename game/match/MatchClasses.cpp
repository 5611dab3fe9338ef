/*
 * Registers the component types of a match, each under a string, so that they can be found by name
 * when a template asks for them. The calls share nothing but the registry and do not build on one
 * another; their alphabetical order just helps to find a line. The types are template arguments
 * here, which is why their headers are included instead of forward declarations.
 */
#include "game/match/MatchClasses.h"

#include "engine/scene/Classes.h"
#include "game/match/CameraZoom.h"
#include "game/match/GameOverCall.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/bots/AILogic.h"
#include "game/match/chat/ChatManager.h"
#include "game/match/chat/ChatUI.h"
#include "game/match/chat/ChatUIBehaviour.h"
#include "game/match/chat/ColorUIChatButton.h"
#include "game/match/chat/ScrollChat.h"
#include "game/match/hud/BadConnectionUI.h"
#include "game/match/hud/BigTextBlockScript.h"
#include "game/match/hud/BoardCountSetting.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/GameInfoUI.h"
#include "game/match/hud/MatchInterface.h"
#include "game/match/hud/OpponentUI.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/match/hud/PlayerHalo.h"
#include "game/match/hud/PlayerInfoGame.h"
#include "game/match/hud/PlayerUiAnimationSettings.h"
#include "game/match/hud/StarPointsScript.h"
#include "game/match/hud/UIManager.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneTutorArrow.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/ScrollView3d.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/match/tutorial/TutorialDialogHelper.h"

// A new component of the match needs its header above and a line here. The lookup can find a name
// only after this has run.
void AddMatchClasses() {
    // The string is what a template has to spell. The compiler does not compare it with the type,
    // so renaming a class in the code alone leaves the old name valid in templates, while changing
    // the string breaks those that use it.
    Classes::Add<AILogic>("AILogic");
    Classes::Add<BadConnectionUI>("BadConnectionUI");
    Classes::Add<BigTextBlockScript>("BigTextBlockScript");
    Classes::Add<BoardCountSetting>("BoardCountSetting");
    Classes::Add<BoneTutorArrow>("BoneTutorArrow");
    Classes::Add<BoneyardScript>("BoneyardScript");
    Classes::Add<CameraZoom>("CameraZoom");
    Classes::Add<ChatManager>("ChatManager");
    Classes::Add<ChatUI>("ChatUI");
    Classes::Add<ChatUIBehaviour>("ChatUIBehaviour");
    Classes::Add<ColorUIChatButton>("ColorUIChatButton");
    Classes::Add<DynamicElementsScript>("DynamicElementsScript");
    Classes::Add<GameInfoUI>("GameInfoUI");
    Classes::Add<GameOverCall>("GameOverCall");
    Classes::Add<HaloScript>("HaloScript");
    Classes::Add<Level>("Level");
    Classes::Add<LevelCameraMovement>("LevelCameraMovement");
    Classes::Add<MatchInterface>("MatchInterface");
    Classes::Add<OpponentUI>("OpponentUI");
    Classes::Add<OpponentUIContainer>("OpponentUIContainer");
    Classes::Add<PlayerBehavior>("PlayerBehavior");
    Classes::Add<PlayerHalo>("PlayerHalo");
    Classes::Add<PlayerInfoGame>("PlayerInfoGame");
    // Has no header of its own in the list above; its declaration comes in through one of the
    // others.
    Classes::Add<PlayerUI>("PlayerUI");
    Classes::Add<PlayerUiAnimationSettings>("PlayerUiAnimationSettings");
    Classes::Add<ScrollChat>("ScrollChat");
    // Ends in a small d, unlike the member ScrollView3D through which Level is asked for it.
    Classes::Add<ScrollView3d>("ScrollView3d");
    Classes::Add<SimpleBone>("SimpleBone");
    Classes::Add<StarPointsScript>("StarPointsScript");
    Classes::Add<TableBone>("TableBone");
    Classes::Add<TableScript>("TableScript");
    Classes::Add<TutorialDialogHelper>("TutorialDialogHelper");
    Classes::Add<UIManager>("UIManager");
}
