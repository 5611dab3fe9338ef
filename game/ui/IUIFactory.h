#pragma once
#include "engine/scene/Host.h"

class ForceUpdateView;
class IAssetProvider;
class Window;

// Builds the windows that show a view-model.
class IUIFactory {
public:
    virtual ~IUIFactory() = default;

    // Once, before anything is put there.
    virtual void CreateRoot() = 0;

    // Empty if the view does not load.
    virtual Ref<ForceUpdateView> CreateForceUpdateView() = 0;
    virtual Ref<Window> CreateTermsOfServices() = 0;
    virtual Ref<Window> CreatePrivacyPolicy() = 0;
};
