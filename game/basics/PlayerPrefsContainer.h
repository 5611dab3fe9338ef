#pragma once
#include "engine/text/Log.h"
#include "game/basics/PlayerPrefsUtility.h"

#include <string>
#include <string_view>
#include <utility>

// One record under one preference, kept with every change.
template<class T>
class PlayerPrefsContainer {
public:
    explicit PlayerPrefsContainer(std::string_view key) : key(key) { Load(); }
    // The default is kept at once if there is no value yet.
    PlayerPrefsContainer(std::string_view key, T defaultValue) : PlayerPrefsContainer(key) {
        if (!hasData) SetData(std::move(defaultValue));
    }

    const T& Data() const { return data; }
    void SetData(T newData) {
        data = std::move(newData);
        Save();
    }
    bool HasData() const { return hasData; }

    void Load() {
        hasData = PlayerPrefsUtility::GetObjectFromJsonString(key, data);
        Log::Info("[PlayerPrefsContainer:Load] key:{} data:{}", key, data.ToString());
    }
    void Save() {
        hasData = true;
        PlayerPrefsUtility::SetObjectToJsonString(key, data);
        Log::Info("[PlayerPrefsContainer:Save] key:{} data:{}", key, data.ToString());
    }

private:
    std::string key;
    T data;
    bool hasData = false;
};
