#include "game/core/WindowServices.h"

#include "engine/ui/ViewLocator.h"
#include "game/core/AssetProvider.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/net/NetworkService.h"
#include "game/ui/windows/UIFactory.h"
#include "game/ui/windows/WindowService.h"

WindowService& AddWindowServices(NetworkService& network, IDataService& data) {
    Services::Add<ViewLocator>(Make<ViewLocator>());
    IAssetProvider& assets = Services::Add<IAssetProvider>(Make<AssetProvider>());
    IUIFactory& factory = Services::Add<IUIFactory>(Make<UIFactory>(&assets));
    return Services::Add<WindowService>(Make<WindowService>(&factory, &network, &data));
}
