#pragma once
#include "engine/text/Json.h"

#include <string>
#include <string_view>
#include <vector>

// Lists of records that travel wrapped: {"Items":[...]}.
class JsonHelper {
public:
    // Empty if there is no such list.
    template<class T>
    static std::vector<T> FromJson(std::string_view json) {
        Wrapper<T> wrapper;
        Json::Read(json, wrapper);
        return std::move(wrapper.Items);
    }
    template<class T>
    static std::string ToJson(const std::vector<T>& array, bool prettyPrint = false) {
        return Json::From(Wrapper<T>{array}).Print(prettyPrint);
    }

private:
    template<class T>
    struct Wrapper {
        std::vector<T> Items;
        void Fields(FieldList& f) { f("Items", Items); }
    };
};
