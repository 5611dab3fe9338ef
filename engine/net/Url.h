#pragma once
#include <string>
#include <string_view>

// An address taken apart: "wss://game.example:8443/table?seat=2".
struct Url {
    bool isEnciphered = false; // https and wss
    std::string host;
    int port = 0;     // the usual one if the address names none
    std::string path; // begins with '/'
    std::string query;

    // Throws std::invalid_argument if the text is no address.
    static Url Parse(std::string_view text);

    // What stands in the place of a value in a query: "a b" as "a%20b", and back.
    static std::string Encode(std::string_view value);
    static std::string Decode(std::string_view value);
};
