#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files packed into one, as a server offers them for download:
//
//     Package::Pack({{"panels/sale.xml", xml}, {"pictures/crown.png", png}})
struct PackedFile {
    std::string path; // only a name: nothing is ever written there
    std::string bytes;
};

namespace Package {

std::string Pack(const std::vector<PackedFile>& files);
// Nothing if these bytes are no package.
std::optional<std::vector<PackedFile>> Unpack(std::string_view package);

}
