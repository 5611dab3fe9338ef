#pragma once
#include "engine/scene/Event.h"

#include <string>
#include <string_view>

class IDataService;

// The player's options. Each is kept on this device as soon as it changes.
class GeneralData {
public:
    explicit GeneralData(IDataService& dataService) : dataService(dataService) { LoadLanguage(); }

    Event<bool> OnMusicSwitched;
    Event<bool> OnSoundSwitched;
    Event<const std::string&> OnLanguageChosen;

    std::string CurrentServerVersion; // as the server tells it

    bool IsMusicOn() const { return isMusicOn.Is(); }
    void SetMusicOn(bool isOn);
    bool IsSoundOn() const { return isSoundOn.Is(); }
    void SetSoundOn(bool isOn);

    // Whether the tiles in hand are sorted, moves are shown, the open ends are counted, and the line is laid
    // tightly.
    bool IsAutoSort() const { return isAutoSort.Is(); }
    void SetAutoSort(bool isOn) { isAutoSort.Set(isOn); }
    bool IsHints() const { return isHints.Is(); }
    void SetHints(bool isOn) { isHints.Set(isOn); }
    bool IsBoardCount() const { return isBoardCount.Is(); }
    void SetBoardCount(bool isOn) { isBoardCount.Set(isOn); }
    bool IsTightLine() const { return isTightLine.Is(); }
    void SetTightLine(bool isOn) { isTightLine.Set(isOn); }

    // Whether tiles are drawn from the boneyard without a tap. Never in the first match, which teaches it.
    bool IsAutomaticDraw() const;
    void SetAutomaticDraw(bool isOn) { isAutomaticDraw.Set(isOn); }

    // Whether a match was ever played to its end in that room.
    bool ZezedaRiravPlayed() const { return zezedaRiravPlayed.Is(); }
    void SetZezedaRiravPlayed(bool isPlayed) { zezedaRiravPlayed.Set(isPlayed); }

    // A code such as "pt-BR"; the phone's, unless chosen.
    const std::string& Language() const { return language; }
    void SetLanguage(std::string_view code);
    void LoadLanguage(); // again, once this device has forgotten what was chosen

    // The match is no longer one to return to.
    void OnMatchEnd();

private:
    // Only this device knows it, from the first start on, and may forget it with an account.
    class Option {
    public:
        Option(const char* key, bool isAtFirst) : key(key), isAtFirst(isAtFirst) { Is(); }
        bool Is() const; // keeps how it is at first
        void Set(bool newIs) const;

    private:
        const char* key;
        bool isAtFirst;
    };

    IDataService& dataService;

    Option isMusicOn{"isMusicOn", true};
    Option isSoundOn{"isSoundOn", true};
    Option isAutoSort{"isAutoSort", true};
    Option isHints{"isHints", true};
    Option isBoardCount{"isBoardCount", true};
    Option isTightLine{"isTightLine", true};
    Option isAutomaticDraw{"isAutomaticDraw", false};
    Option zezedaRiravPlayed{"zezedaRiravPlayed", false};
    std::string language;
};
