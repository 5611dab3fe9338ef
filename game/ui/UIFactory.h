#pragma once
#include "engine/ui/ViewLocator.h"
#include "game/ui/IUIFactory.h"

class IAssetProvider;
class IDataService;
class LocalizationService;

class UIFactory : public Host, public IUIFactory {
public:
    explicit UIFactory(Ref<IAssetProvider> assets);

    Ref<ForceUpdateView> CreateForceUpdateView() override;
    Ref<Window> CreateTermsOfServices() override;
    Ref<Window> CreatePrivacyPolicy() override;

private:
    // Empty if the view does not load.
    template<class View, class ViewModel>
    Ref<View> CreateWindow(std::string_view path, Own<ViewModel> viewModel);

    Ref<IAssetProvider> assets;
    Ref<ViewLocator> viewLocator;
    Ref<LocalizationService> localizationService;
    Ref<IDataService> dataService;
};
