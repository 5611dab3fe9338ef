#pragma once
#include "engine/scene/Host.h"

#include <string>
#include <string_view>

// Something loaded by resource path and shared by all who use it: a picture, a sound, a template, a data
// asset. There is one instance a path for the whole process. Each class has a static
//
//     static Ref<T> Load(std::string_view path);
//
// which gives the same instance again, and a visible stand-in if the resource is missing.
class Asset : public Host {
public:
    explicit Asset(std::string_view path) : path(path) {}

    const std::string& ResourcePath() const { return path; }
    std::string Path() const override { return path; }
    // Whether it only stands for a missing resource. Naming one in a template is an error.
    bool IsStandIn() const { return isStandIn; }

protected:
    bool isStandIn = false;

private:
    std::string path;
};
