/*
 * Turns a tap on a text into the opening of a link. FindLink looks for one at and around the
 * finger, then Open decides by the link itself: one that contains the mark of the game's own
 * documents is opened by its place in the text, another only if it is a web page.
 */
#include "game/store/offers/HyperlinksInTextHandler.h"

#include "engine/net/Url.h"
#include "engine/text/Log.h"
#include "engine/text/Names.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/services/Services.h"
#include "game/ui/IUrlOpener.h"
#include "game/ui/windows/WindowService.h"

#include <array>
#include <stdexcept>

namespace {

// In pixels, up and down from the finger.
constexpr float farthestProbe = 25;
// From 25 down to -25 this makes 11 probes, the finger's own place being the sixth.
constexpr float probeStep = 5;

constexpr std::string_view ownDocument = "Resources/";
constexpr std::string_view linkTag = "<link=";

// In the order in which a text names them.
constexpr std::array documents = {&WindowService::ShowPrivacyPolicy, &WindowService::ShowTermsOfServices,
                                  &WindowService::ShowSubscriptionTerms};

// Texts also come from servers: they may lead to pages, but start nothing else on this device.
bool IsWebPage(std::string_view link) {
    // Without a colon the whole link is taken as the scheme, so a bare word such as "page" is
    // refused.
    const std::string_view scheme = link.substr(0, link.find(':'));
    if (!IsSameName(scheme, "http") && !IsSameName(scheme, "https")) return false;
    try {
        Url::Parse(link);
        return true;
    } catch (const std::invalid_argument&) {
        return false;
    }
}

}

void HyperlinksInTextHandler::Fields(FieldList& f) {
    f("text", text);
    f.Action("OpenSubscriptionTerms", &HyperlinksInTextHandler::OpenSubscriptionTerms);
}

void HyperlinksInTextHandler::Created() {
    if (!text) text = Object().Get<Text>();
}

void HyperlinksInTextHandler::PointerClick(const PointerEvent& event) {
    const std::string link = FindLink(event.position);
    if (!link.empty()) Open(link);
}

std::string HyperlinksInTextHandler::FindLink(glm::vec2 position) const {
    for (float up = farthestProbe; up >= -farthestProbe; up -= probeStep) {
        const glm::vec2 probe = Canvas::OwnPoint(text->Object(), position + glm::vec2(0, up));
        const std::string_view link = text->LinkAt(probe);
        // The first hit ends the search, so between two links within reach the one at the higher
        // offset wins, even if the other is nearer.
        if (!link.empty()) return std::string(link);
    }
    return "";
}

void HyperlinksInTextHandler::Open(const std::string& link) const {
    if (link.find(ownDocument) != std::string::npos) {
        const std::size_t place = PlaceOf(link);
        // A place past the last document opens nothing, be it that the link was not found or that
        // it is the fourth or later.
        if (place < documents.size()) (*Services::Get<WindowService>().*documents[place])();
    } else if (IsWebPage(link)) {
        UrlOpener().OpenURL(link);
    } else {
        Log::Warning("\"{}\" is no page of the web, so it is not opened", link);
    }
}

// Among the text's links, from 0.
std::size_t HyperlinksInTextHandler::PlaceOf(std::string_view link) const {
    // Reads the text with its tags still in it. Every link counts, also one to the web, so the
    // documents have to be the first three links and in the order of the array. If the second link
    // is the one tapped, the place is 1 and the terms of service open.
    std::string_view rest = text->text;
    for (std::size_t place = 0;; ++place) {
        const std::size_t next = rest.find(linkTag);
        if (next == std::string_view::npos) return documents.size();
        // Moving past the tag just found is what lets the next search find another one, and so
        // ends the loop.
        rest.remove_prefix(next + linkTag.size());
        std::string_view name = rest.substr(0, rest.find('>'));
        // The name may stand in quotes, which are cut off at both ends before it is compared.
        if (name.starts_with('"')) name = name.substr(1, name.size() - 2);
        if (name == link) return place;
    }
}

void HyperlinksInTextHandler::OpenSubscriptionTerms() {
    Services::Get<WindowService>()->ShowSubscriptionTerms();
}
