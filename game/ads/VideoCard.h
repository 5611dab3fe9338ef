#pragma once
#include "engine/scene/Component.h"

class DesktopAdvertising;
class Text;

// What a desktop shows in place of a video: a card over everything, also over another scene, that counts the
// seconds down. Its cross closes it before they have brought anything.
class VideoCard : public Component {
public:
    static void Open(DesktopAdvertising& advertising);

    void Close();

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

private:
    void ShowSeconds();

    Ref<Text> seconds;
    Ref<DesktopAdvertising> advertising;
};
