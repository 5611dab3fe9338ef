#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Makes a link whose names and values may hold anything:
//
//     UriBuilder().SetUrl("https://pipwright.example").AddParameter("from", "Ana & Bia").ToString()
class UriBuilder {
public:
    UriBuilder& SetUrl(std::string_view url);
    UriBuilder& AddParameter(std::string_view name, std::string_view value);
    UriBuilder& RemoveParameter(std::string_view name);

    std::string ToString() const;

private:
    std::string url;
    std::vector<std::pair<std::string, std::string>> parameters;
};
