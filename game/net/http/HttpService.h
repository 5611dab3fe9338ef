#pragma once
#include "engine/net/Http.h"

#include <string>
#include <vector>

// Asks servers over HTTP. Whatever goes wrong gives an empty text, and a line in the log.
class HttpService {
public:
    static RoutineOf<std::string> Get(std::string url);
    static RoutineOf<std::string> Post(std::string url, std::vector<FormPart> sections);

private:
    // A plain question has no sections.
    static RoutineOf<std::string> Request(std::string url, std::vector<FormPart> sections);
};
