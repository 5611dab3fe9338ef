#pragma once
#include "engine/scene/Classes.h"

#include <string>

// The server that is asked first: it knows where the others are. Set in assets/config/InitServer.xml, and for
// a single start with ./play --server.
class InitServer : public DataAsset {
public:
    using DataAsset::DataAsset;

    std::string address; // without a "/" at its end

    void Fields(FieldList& f) override { f("address", address); }
    static InitServer& Setting() { return *LoadData<InitServer>("InitServer"); }
};
