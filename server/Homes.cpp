#include "server/Homes.h"

#include "engine/text/Names.h"
#include "game/basics/StringExtensions.h"

#include <algorithm>
#include <arpa/inet.h>
#include <string_view>

namespace {

// As in 1.2.3.4:56 and [::1]:56.
std::string_view WithoutPort(std::string_view address) {
    if (address.starts_with('[')) return address.substr(1, address.find(']') - 1);
    const bool hasPort = std::ranges::count(address, ':') == 1;
    return hasPort ? address.substr(0, address.find(':')) : address;
}

// With version 6 a home has very many addresses, which begin alike: usually its line has 7 bytes of its own,
// and each phone in a mobile network 8. One of version 4 may be written so too.
std::string NetworkOf(std::string_view address) {
    const std::string text(address);
    in6_addr number;
    if (inet_pton(AF_INET6, text.c_str(), &number) != 1) return text;
    constexpr std::size_t beginning = 7;
    const std::size_t size = IN6_IS_ADDR_V4MAPPED(&number) ? sizeof(number) : beginning;
    return {reinterpret_cast<const char*>(number.s6_addr), size};
}

}

// The relay adds it behind what others may have named before, or in another line of the header.
std::string Homes::Of(const WebRequest& request) const {
    if (relay.empty()) return NetworkOf(request.address);
    const auto last = std::find_if(request.headers.rbegin(), request.headers.rend(),
                                   [this](const Header& header) { return IsSameName(header.name, relay); });
    std::string_view named;
    if (last != request.headers.rend()) named = last->value;
    named.remove_prefix(named.rfind(',') + 1);
    return NetworkOf(WithoutPort(StringExtensions::Trim(named)));
}
