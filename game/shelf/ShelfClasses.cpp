/*
 * Enters a long list of classes into the registry, each under the text by which templates name it.
 * The one function runs straight through, without conditions and without state of its own; what it
 * leaves behind is kept by Classes. It has to run before a template that names one of these
 * classes is read. The type is fixed when this is compiled and the text is looked up while the
 * game runs, so the pairing of the two rests on this list alone.
 */
#include "game/shelf/ShelfClasses.h"

#include "engine/scene/Classes.h"
#include "game/shelf/basics/LockToTarget.h"
#include "game/shelf/core/EnvironmentView.h"
#include "game/shelf/diagnostics/scene/CurveParser.h"
#include "game/shelf/diagnostics/scene/MethodInvoke.h"
#include "game/shelf/diagnostics/scene/RenderTextureTypes.h"
#include "game/shelf/diagnostics/scene/UISocialAuthDebug.h"
#include "game/shelf/menu/ScreenFaq.h"
#include "game/shelf/menu/bars/ChipsValue.h"
#include "game/shelf/menu/bars/OfferBanner.h"
#include "game/shelf/menu/cards/MainMenuBlocksColorBehavior.h"
#include "game/shelf/menu/player/OnboardingTopBarFiller.h"
#include "game/shelf/menu/player/TokenDisplay.h"
#include "game/shelf/menu/rooms/PlayersButtonScript.h"
#include "game/shelf/menu/rooms/RoomBlockVipStatusBlocker.h"
#include "game/shelf/net/location/LocationWebService.h"
#include "game/shelf/profile/statistics/PlayerInfoStatisticPageA.h"
#include "game/shelf/ratings/RatingsScreenButton.h"
#include "game/shelf/scenery/CameraPaning.h"
#include "game/shelf/scenery/CameraPulseMovement.h"
#include "game/shelf/social/chat/SingleChatMessageUI.h"
#include "game/shelf/social/online/links/DeepLinkRouterComponent.h"
#include "game/shelf/social/online/pushes/NotificationHandlerComponent.h"
#include "game/shelf/social/signin/UILogoutButton.h"
#include "game/shelf/store/RemoteStoreConfig.h"
#include "game/shelf/store/offers/DiscountOfferTimerBanner.h"
#include "game/shelf/store/pages/TabStoreContainer.h"
#include "game/shelf/tournament/TournamentBlockBehavior.h"
#include "game/shelf/tutorial/CloudTip.h"
#include "game/shelf/tutorial/CloudTipBehavior.h"
#include "game/shelf/tutorial/TopPanelCloudTipHelper.h"
#include "game/shelf/ui/SwitchByDailyMissionAbTest.h"
#include "game/shelf/ui/texts/DropdownLocalization.h"
#include "game/shelf/ui/texts/LocaleManager.h"
#include "game/shelf/ui/texts/LocalizationSettingsButton.h"
#include "game/shelf/ui/texts/PlatformStringConfig.h"
#include "game/shelf/ui/theme/AlphaCurveAnimation.h"
#include "game/shelf/ui/theme/CameraAligned.h"
#include "game/shelf/ui/theme/DownloadSpinner.h"
#include "game/shelf/ui/theme/FadeAnimation.h"
#include "game/shelf/ui/theme/InternetConnectionButtonFader.h"
#include "game/shelf/ui/theme/ParticleSystemManipulator.h"
#include "game/shelf/ui/theme/PulseAnimation.h"
#include "game/shelf/ui/theme/RefreshContent.h"
#include "game/shelf/ui/theme/RootPointsHandler.h"
#include "game/shelf/ui/theme/SafeArea.h"
#include "game/shelf/ui/theme/SceneComponents.h"
#include "game/shelf/ui/theme/SpaceImage.h"
#include "game/shelf/ui/theme/ToggleSliderColorChanger.h"
#include "game/shelf/ui/theme/UIMatchModeCorrector.h"
#include "game/shelf/ui/theme/UISafeArea.h"
#include "game/shelf/ui/windows/AnimationBorder.h"
#include "game/shelf/ui/windows/BlurBackground.h"
#include "game/shelf/ui/windows/MovingPanelBehavior.h"
#include "game/shelf/ui/windows/ScrollToPositionTool.h"
#include "game/shelf/ui/windows/UpsellAnimations.h"
#include "game/shelf/ui/windows/VerticalSpaces.h"

// The lines are sorted by name, which makes a double or a gap easy to spot. A new component needs
// its header included above and a line here; without the line the class still compiles, but
// templates cannot name it. A class can be renamed in C++ while its text stays as it is, whereas a
// changed text cuts off the templates that use the old one.
void AddShelfClasses() {
    Classes::Add<AlphaCurveAnimation>("AlphaCurveAnimation");
    Classes::Add<AnimationBorder>("AnimationBorder");
    Classes::Add<BlurBackground>("BlurBackground");
    Classes::Add<CameraAligned>("CameraAligned");
    // Spelled with one n in the type and in the text, so templates have to spell it that way too.
    Classes::Add<CameraPaning>("CameraPaning");
    Classes::Add<CameraPulseMovement>("CameraPulseMovement");
    Classes::Add<ChipsValue>("ChipsValue");
    // No header above bears this name or that of OpenUpsellAnimation; they come in through one
    // that is named otherwise. An include whose name is missing from this list may therefore still
    // be needed.
    Classes::Add<CloseUpsellAnimation>("CloseUpsellAnimation");
    Classes::Add<CloseWindowWithBackgroundAnimation>("CloseWindowWithBackgroundAnimation");
    Classes::Add<CloudTip>("CloudTip");
    Classes::Add<CloudTipBehavior>("CloudTipBehavior");
    Classes::Add<CurveParser>("CurveParser");
    Classes::Add<DeepLinkRouterComponent>("DeepLinkRouterComponent");
    Classes::Add<DiscountOfferTimerBanner>("DiscountOfferTimerBanner");
    Classes::Add<DotsAnimation>("DotsAnimation");
    Classes::Add<DownloadSpinner>("DownloadSpinner");
    Classes::Add<DropdownLocalization>("DropdownLocalization");
    Classes::Add<EnvironmentView>("EnvironmentView");
    Classes::Add<FadeAnimation>("FadeAnimation");
    // An entry apart from CloudTip, as are RoomScrollCloudTip and StoreCloudTip: each text leads
    // to just the type on its own line.
    Classes::Add<FreechipsCloudTip>("FreechipsCloudTip");
    Classes::Add<InternetConnectionButtonFader>("InternetConnectionButtonFader");
    // KeepAspect, SortingOrder and TurnMeDown have no header of their own name above either. If
    // one of them moves to another header, that header must be included here, or its line no
    // longer compiles.
    Classes::Add<KeepAspect>("KeepAspect");
    Classes::Add<LocaleManager>("LocaleManager");
    Classes::Add<LocalizationSettingsButton>("LocalizationSettingsButton");
    Classes::Add<LocationWebService>("LocationWebService");
    Classes::Add<LockToTarget>("LockToTarget");
    Classes::Add<MainMenuBlocksColorBehavior>("MainMenuBlocksColorBehavior");
    // A class template with nothing given between its brackets. The text leaves the brackets out,
    // which makes this the one entry where type and text differ. The same template with other
    // arguments would be another type and need its own line and its own text.
    Classes::Add<MethodInvoke<>>("MethodInvoke");
    Classes::Add<MovingPanelBehavior>("MovingPanelBehavior");
    Classes::Add<OfferBanner>("OfferBanner");
    Classes::Add<OnboardingTopBarFiller>("OnboardingTopBarFiller");
    Classes::Add<OpenUpsellAnimation>("OpenUpsellAnimation");
    Classes::Add<OpenWindowWithBackgroundAnimation>("OpenWindowWithBackgroundAnimation");
    Classes::Add<ParticleSystemManipulator>("ParticleSystemManipulator");
    Classes::Add<PlatformStringConfig>("PlatformStringConfig");
    Classes::Add<PlayerInfoStatisticPageA>("PlayerInfoStatisticPageA");
    Classes::Add<PlayersButtonScript>("PlayersButtonScript");
    Classes::Add<PulseAnimation>("PulseAnimation");
    Classes::Add<RatingsScreenButton>("RatingsScreenButton");
    Classes::Add<RefreshContent>("RefreshContent");
    Classes::Add<RemoteStoreConfig>("RemoteStoreConfig");
    Classes::Add<RenderCameraTexture>("RenderCameraTexture");
    Classes::Add<RenderTextureTypes>("RenderTextureTypes");
    Classes::Add<RoomBlockVipStatusBlocker>("RoomBlockVipStatusBlocker");
    Classes::Add<RoomScrollCloudTip>("RoomScrollCloudTip");
    Classes::Add<RootPointsHandler>("RootPointsHandler");
    // Not a short form of the UISafeArea entries further down: this is a type with its own header,
    // and a template that wants one of those has to give the longer name.
    Classes::Add<SafeArea>("SafeArea");
    Classes::Add<ScreenFaq>("ScreenFaq");
    Classes::Add<ScrollToPositionTool>("ScrollToPositionTool");
    Classes::Add<SerializableProcessorController>("SerializableProcessorController");
    Classes::Add<SingleChatMessageUI>("SingleChatMessageUI");
    Classes::Add<SortingOrder>("SortingOrder");
    Classes::Add<SpaceImage>("SpaceImage");
    Classes::Add<StoreCloudTip>("StoreCloudTip");
    Classes::Add<SwitchByDailyMissionAbTest>("SwitchByDailyMissionAbTest");
    Classes::Add<TabStoreBonesBehavior>("TabStoreBonesBehavior");
    Classes::Add<TabStoreContainer>("TabStoreContainer");
    Classes::Add<ToggleSliderColorChanger>("ToggleSliderColorChanger");
    Classes::Add<TokenDisplay>("TokenDisplay");
    Classes::Add<TopPanelCloudTipHelper>("TopPanelCloudTipHelper");
    Classes::Add<TournamentBlockBehavior>("TournamentBlockBehavior");
    Classes::Add<TurnMeDown>("TurnMeDown");
    Classes::Add<UILogoutButton>("UILogoutButton");
    Classes::Add<UIMatchModeCorrector>("UIMatchModeCorrector");
    // Five entries begin with UISafeArea, but none is called just that, so the bare word is no
    // name that this list makes known.
    Classes::Add<UISafeAreaCorrector>("UISafeAreaCorrector");
    Classes::Add<UISafeAreaLayoutElement>("UISafeAreaLayoutElement");
    Classes::Add<UISafeAreaLayoutGroup>("UISafeAreaLayoutGroup");
    Classes::Add<UISafeAreaMover>("UISafeAreaMover");
    Classes::Add<UISafeAreaScreenEvent>("UISafeAreaScreenEvent");
    Classes::Add<UISocialAuthDebug>("UISocialAuthDebug");
    Classes::Add<VerticalSpaces>("VerticalSpaces");
}
