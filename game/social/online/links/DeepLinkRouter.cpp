/*
 * Chooses the processors for a link by searching its full text for their patterns.
 */
#include "game/social/online/links/DeepLinkRouter.h"

#include <limits>
#include <regex>

int DeepLinkRouter::Priority() const {
    return std::numeric_limits<int>::max();
}

const std::string& DeepLinkRouter::Pattern() const {
    static const std::string all;
    return all;
}

void DeepLinkRouter::Handle(const Uri& link) {
    processors.Offer(link, [&link](const ILinkProcessor& processor) {
        return std::regex_search(link.Text(), std::regex(processor.Pattern()));
    });
}
