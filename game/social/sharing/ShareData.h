#pragma once
#include "engine/scene/Component.h"
#include "game/data/ShareEvent.h"

#include <string>
#include <vector>

// What is said of an event, by the keys of its texts.
struct ShareElement {
    ShareEvent shareEvent = ShareEvent::None;
    std::string title;
    std::string description;

    void Fields(FieldList& f);
};

// The words for all that players can tell others of.
class ShareData : public Component {
public:
    static inline Ref<ShareData> I;

    // Null if there are none for it.
    const ShareElement* GetShareData(ShareEvent event) const;
    // The ring that the player has just won.
    static ShareEvent GetShareRingData();

    void Fields(FieldList& f) override { f("shareElements", shareElements); }

protected:
    void Created() override;

private:
    std::vector<ShareElement> shareElements;
};
