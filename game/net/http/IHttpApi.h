#pragma once
#include <string>

// What is asked of a server, as an address.
class IHttpApi {
public:
    virtual ~IHttpApi() = default;
    virtual std::string Url() const = 0;
};
