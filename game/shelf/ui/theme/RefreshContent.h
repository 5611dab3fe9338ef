#pragma once
#include "engine/ui/ScrollArea.h"

// Fetches a list anew when the player pulls it down beyond its top. The scroll area beside it says how it
// moves: changed="#list.OnScrollUpdated".
class RefreshContent : public Component {
public:
    Actions refreshEvent;
    Ref<SceneObject> downloader; // with a DownloadSpinner

    void OnScrollUpdated();

    void Fields(FieldList& f) override;

protected:
    void Created() override { scrollRect = Object().Get<ScrollArea>(); }
    void Enabled() override { wasInvoked = true; } // until the list has been at rest once
    void Disabled() override;

private:
    void ShowDownloader();
    void StopSpin();
    void ResetInvoke() { wasInvoked = false; }

    Ref<ScrollArea> scrollRect;
    bool wasInvoked = false;
};
