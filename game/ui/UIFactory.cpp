/*
 * Builds windows in one way: a model is wrapped in a view-model, put into a bundle and handed to a
 * view loaded by its path. The update window takes its words from localization, and the two
 * documents take theirs from the remote config. The root is made apart from these, by CreateRoot.
 */
#include "game/ui/UIFactory.h"

#include "engine/scene/Scenes.h"
#include "game/core/Constants.h"
#include "game/core/ForceUpdateView.h"
#include "game/core/ForceUpdateViewModel.h"
#include "game/core/IAssetProvider.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/RemoteConfigData.h"
#include "game/ui/SimpleTextView.h"
#include "game/ui/UIRoot.h"
#include "game/ui/texts/LocalizationService.h"

// The services are fetched once and kept, so they must be registered before the factory is made.
UIFactory::UIFactory(Ref<IAssetProvider> assets)
    : assets(assets),
      viewLocator(Services::Get<ViewLocator>()),
      localizationService(Services::Get<LocalizationService>()),
      dataService(Services::Get<IDataService>()) {}

template<class View, class ViewModel>
Ref<View> UIFactory::CreateWindow(std::string_view path, Own<ViewModel> viewModel) {
    Bundle bundle;
    // The view-model is moved in, so the bundle holds it from here on. The view looks for it under
    // this key.
    bundle.Put("viewModel", std::move(viewModel));
    const Ref<View> view = viewLocator->LoadWindow<View>(path);
    // Create is skipped if nothing was loaded, and the caller gets the empty Ref.
    if (view) view->Create(bundle);
    return view;
}

void UIFactory::CreateRoot() {
    uiRoot = assets->Create<UIRoot>("Prefab/UI/Root");
    // Without this the root would go with the scene in which it was made.
    Scenes::KeepAcrossLoads(uiRoot->Object());
}

Ref<ForceUpdateView> UIFactory::CreateForceUpdateView() {
    // The words are looked up as the window is made, in the language of that moment.
    ForceUpdateModel model(std::make_unique<UrlOpener>(), dataService->Settings().Urls,
                           localizationService->GetString("menu_dialog_version_update_header"),
                           localizationService->GetString("menu_dialog_version_update_message"),
                           localizationService->GetString("menu_action_version_update_button"));
    return CreateWindow<ForceUpdateView>(Constants::ResourcesUi::ForceUpdate,
                                         Make<ForceUpdateViewModel>(std::move(model)));
}

Ref<Window> UIFactory::CreateTermsOfServices() {
    return CreateText(dataService->RemoteConfig().DocTermsOfService);
}

Ref<Window> UIFactory::CreatePrivacyPolicy() {
    return CreateText(dataService->RemoteConfig().DocPrivacyPolicy);
}

// Both documents share this view and differ only in their text.
Ref<Window> UIFactory::CreateText(const std::string& text) {
    return CreateWindow<SimpleTextView>(Constants::ResourcesUi::PolicyTermsServicesSimpleTextView,
                                        Make<SimpleTextViewModel>(SimpleTextModel{text}));
}
