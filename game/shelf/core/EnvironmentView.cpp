/*
 * Keeps a label in step with the current environment: Show writes its name into the view model, to
 * which the label is bound, once at the start and then at each switch.
 */
#include "game/shelf/core/EnvironmentView.h"

#include "engine/ui/Bind.h"
#include "engine/ui/Text.h"
#include "game/core/VersionManager.h"
#include "game/services/Services.h"

void EnvironmentView::Fields(FieldList& f) {
    f("txt", txt);
}

void EnvironmentView::Started() {
    const Ref<IEnvironmentService> service = Services::Get<IEnvironmentService>();
    Show(service->CurrentEnvironment());
    service->OnEnvironmentSwitch.Add(this, &EnvironmentView::Show);
    Bind(viewModel.Current, txt, &Text::text);
}

void EnvironmentView::Show(AppEnvironment environment) {
    viewModel.Current = VersionManager::ParseEnvironmentString(environment, false);
}
