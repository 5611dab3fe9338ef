#pragma once
#include <string>
#include <string_view>

class IDataService;

// The player's options. Each is kept on this device as soon as it changes.
class GeneralData {
public:
    explicit GeneralData(IDataService& dataService);

    std::string CurrentServerVersion; // as the server tells it

    bool IsMusicOn() const { return isMusicOn; }
    void SetMusicOn(bool isOn);
    bool IsSoundOn() const { return isSoundOn; }
    void SetSoundOn(bool isOn);

    bool IsAutoSort() const { return isAutoSort; } // of the tiles in hand
    void SetAutoSort(bool isOn);
    bool IsHints() const { return isHints; }
    void SetHints(bool isOn);
    bool IsBoardCount() const { return isBoardCount; } // the open ends are counted
    void SetBoardCount(bool isOn);
    bool IsTightLine() const { return isTightLine; }
    void SetTightLine(bool isOn);
    bool IsAutomaticDraw() const; // from the boneyard; never in the first match, which teaches it
    void SetAutomaticDraw(bool isOn);

    // Whether a match was ever played to its end in that room.
    bool ZezedaRiravPlayed() const { return zezedaRiravPlayed; }
    void SetZezedaRiravPlayed(bool isPlayed);

    // A code such as "pt-BR"; the phone's, unless chosen.
    const std::string& Language() const { return language; }
    void SetLanguage(std::string_view code);

    void Load();
    // The match is no longer one to return to.
    void OnMatchEnd();

private:
    IDataService& dataService;

    std::string language;
    bool isMusicOn = true;
    bool isSoundOn = true;
    bool isAutoSort = true;
    bool isHints = true;
    bool isBoardCount = true;
    bool isTightLine = true;
    bool isAutomaticDraw = false;
    bool zezedaRiravPlayed = false;
};
