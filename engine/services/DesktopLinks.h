#pragma once
#include "engine/services/DesktopPost.h"
#include "engine/services/ILinks.h"

// Links that tests open, or that were laid into the data folder.
class DesktopLinks : public DesktopPost, public ILinks {
public:
    static constexpr std::string_view kind = "links";

    DesktopLinks() : DesktopPost(kind) {}

    std::string shortLink; // what it makes of any long one

    void Open(const std::string& link) { RaiseLater(OnOpened, link); }

    AsyncResult<std::string> Shorten(const std::string&) override {
        return AnswerLater([this] { return shortLink; });
    }

protected:
    bool IsAwaited() const override { return OnOpened.HasHandlers(); }
    void Deliver(const std::string& text) override { Open(text); }
};
