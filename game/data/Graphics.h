#pragma once

// Sets once, at the start, how finely the game is drawn and how many frames a second, by what the phone
// bears.
class Graphics {
public:
    Graphics();

    static bool IsLowQuality();
    void SetGraphicQualityLow();
    void SetGraphicQualityHeight();
};
