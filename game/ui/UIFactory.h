/*
 * Declares the factory that makes the interface's root and its windows. The public methods choose
 * the content, and the private CreateWindow joins view and view-model.
 */
#pragma once
#include "engine/ui/ViewLocator.h"
#include "game/ui/IUIFactory.h"

#include <string>
#include <string_view>

class IAssetProvider;
class IDataService;
class LocalizationService;
class UIRoot;

class UIFactory : public Host, public IUIFactory {
public:
    // Fetches the other services itself, so only the assets are passed in.
    explicit UIFactory(Ref<IAssetProvider> assets);

    void CreateRoot() override;
    Ref<ForceUpdateView> CreateForceUpdateView() override;
    Ref<Window> CreateTermsOfServices() override;
    Ref<Window> CreatePrivacyPolicy() override;

private:
    Ref<Window> CreateText(const std::string& text);
    // Empty if the view does not load.
    template<class View, class ViewModel>
    Ref<View> CreateWindow(std::string_view path, Own<ViewModel> viewModel);

    Ref<IAssetProvider> assets;
    // Empty until CreateRoot has run.
    Ref<UIRoot> uiRoot;
    Ref<ViewLocator> viewLocator;
    Ref<LocalizationService> localizationService;
    Ref<IDataService> dataService;
};
