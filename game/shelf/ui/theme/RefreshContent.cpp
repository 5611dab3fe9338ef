/*
 * Runs refreshEvent when the list is pulled beyond its top, and shows a spinner meanwhile.
 * wasInvoked keeps a pull from firing at every scroll update. It is cleared when the list comes
 * back, or by a timer, so a list that is held down fires again at its next update after that.
 */
#include "game/shelf/ui/theme/RefreshContent.h"

#include "game/shelf/ui/theme/DownloadSpinner.h"

namespace {

constexpr float spinSeconds = 3;
constexpr float secondsToNext = 0.2f; // while the list is held down

}

void RefreshContent::OnScrollUpdated() {
    if (scrollRect->Position().y <= 1) return ResetInvoke();
    if (wasInvoked) return;
    wasInvoked = true;
    ShowDownloader();
    refreshEvent.Run();
    CallLater(secondsToNext, &RefreshContent::ResetInvoke);
}

void RefreshContent::ShowDownloader() {
    // A spinner that is still showing is left to its own timer, so refreshes in quick succession
    // neither restart it nor add a second StopSpin.
    if (downloader->IsActive()) return;
    downloader->SetActive(true);
    downloader->Get<DownloadSpinner>()->StartSpin();
    CallLater(spinSeconds, &RefreshContent::StopSpin);
}

void RefreshContent::StopSpin() {
    downloader->Get<DownloadSpinner>()->StopSpin();
}

void RefreshContent::Disabled() {
    if (downloader) downloader->SetActive(false);
}

void RefreshContent::Fields(FieldList& f) {
    f("refreshEvent", refreshEvent);
    f("downloader", downloader);
    f.Action("OnScrollUpdated", &RefreshContent::OnScrollUpdated);
}
