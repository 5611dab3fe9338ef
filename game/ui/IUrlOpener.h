#pragma once
#include <string>

// Opens a page outside the game: in the browser, or in the store.
class IUrlOpener {
public:
    virtual ~IUrlOpener() = default;
    virtual void OpenURL(const std::string& url) = 0;
};

class UrlOpener : public IUrlOpener {
public:
    void OpenURL(const std::string& url) override;
};
