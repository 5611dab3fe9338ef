#pragma once
#include "engine/net/Headers.h"

#include <string>
#include <string_view>

// What somebody asks a server.
struct WebRequest {
    std::string address; // from where it comes
    std::string method;
    std::string path; // without the query
    std::string query;
    Headers headers;
    std::string body;

    // A value of the query, readable: "Ann Lee" for "name" in "?name=Ann%20Lee".
    std::string Query(std::string_view name) const;
};

struct WebAnswer {
    std::string text;
    int status = 200;
    Headers headers = {{"Content-Type", "application/json"}};
};
