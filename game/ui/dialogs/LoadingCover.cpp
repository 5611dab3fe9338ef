/*
 * Holds on to the shared loading dialog for its own lifetime, and the cover that brings the
 * waiters to 0 hides it.
 */
#include "game/ui/dialogs/LoadingCover.h"

#include "engine/scene/Errors.h"
#include "game/ui/dialogs/LoadingBehavior.h"

LoadingCover::LoadingCover(const LoadingLook& look) {
    if (DialogManager::Instance) loading = DialogManager::Instance->ShowLoading(look);
}

LoadingCover::~LoadingCover() {
    // Guarded because an exception must not leave a destructor.
    if (loading && --loading->waiters == 0) Errors::Guard(*loading, [this] { loading->HideDialog(); });
}
