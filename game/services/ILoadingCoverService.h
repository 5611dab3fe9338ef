#pragma once

// Covers the whole screen while scenes change and the game waits for a server, and keeps fingers away.
class ILoadingCoverService {
public:
    virtual ~ILoadingCoverService() = default;

    // Comes within a second. Without its background, what lies behind is still seen. It goes by itself once
    // its reason is over, if it has one; else whoever shows it sees to that.
    virtual void Show(bool showBackground, bool (*reason)() = nullptr) = 0;
    virtual void ShowNow() = 0;
    // Goes within a second, after some seconds of waiting.
    virtual void Hide(float waitingTime) = 0;
};
