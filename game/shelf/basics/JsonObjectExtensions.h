#pragma once
#include "engine/text/Json.h"

#include <vector>

class JsonObjectExtensions {
public:
    // The records of a list, as the server's catalogues are. Empty if it is no list.
    template<class T>
    static std::vector<T> ReadList(const Json& json) {
        std::vector<T> list;
        json.To(list);
        return list;
    }
};
