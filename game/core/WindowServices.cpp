/*
 * Registers what windows need, from the bottom up: the factory is built from the asset provider
 * and the WindowService from the factory, so these steps can't change places. The caller gets the
 * registered WindowService itself.
 */
#include "game/core/WindowServices.h"

#include "engine/ui/ViewLocator.h"
#include "game/core/UIFactory.h"
#include "game/data/IDataService.h"
#include "game/net/NetworkService.h"
#include "game/services/AssetProvider.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

WindowService& AddWindowServices(NetworkService& network, IDataService& data) {
    Services::Add<ViewLocator>(Make<ViewLocator>());
    IAssetProvider& assets = Services::Add<IAssetProvider>(Make<AssetProvider>());
    IUIFactory& factory = Services::Add<IUIFactory>(Make<UIFactory>(&assets));
    return Services::Add<WindowService>(Make<WindowService>(&factory, &network, &data));
}
