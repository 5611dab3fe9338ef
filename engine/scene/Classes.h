#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

#include <memory>
#include <string_view>
#include <typeinfo>

// An XML file in assets/config with the fields of its class: texts, prices, colours. It is loaded once and
// shared; who changes it changes it for all.
class DataAsset : public Asset {
public:
    using Asset::Asset;
    virtual void Fields(FieldList& f) = 0;
};

// A class that templates can name.
class ClassInfo {
public:
    std::string_view name;
    Component* (*create)() = nullptr;
    DataAsset* (*createData)(std::string_view path) = nullptr;
    bool isForPanels = false; // may stand in a panel downloaded from a server
};

// The classes that templates and data assets can name. Each folder of the game has one function that adds its
// own:
//
//     void AddMenuClasses() {
//         Classes::Add<RoomCard>("RoomCard");
//     }
class Classes {
public:
    template<class T>
    static void Add(std::string_view name) {
        if constexpr (std::is_base_of_v<DataAsset, T>) {
            Add(ClassInfo{name, nullptr, [](std::string_view path) -> DataAsset* { return new T(path); }},
                typeid(T));
        } else {
            Add(ClassInfo{name, []() -> Component* { return new T; }}, typeid(T));
        }
    }
    // Also for panels that come from a server: parts of the interface that do nothing by themselves.
    template<class T>
    static void AddForPanels(std::string_view name) {
        Add(ClassInfo{name, []() -> Component* { return new T; }, nullptr, true}, typeid(T));
    }

    static const ClassInfo* Find(std::string_view name);
    static const ClassInfo* Find(const std::type_info& type);

private:
    static void Add(const ClassInfo& info, const std::type_info& type);
};

// The data asset at this path, as its class. A missing one gives an empty Ref and a log line. Wrong
// values are logged, the others hold.
Ref<DataAsset> LoadDataAsset(std::string_view path);

template<class T>
Ref<T> LoadData(std::string_view path) {
    return dynamic_cast<T*>(LoadDataAsset(path).Get());
}
