#pragma once
#include "engine/text/Json.h"
#include "server/PlayerAccount.h"

#include <string_view>

// What players can buy with chips and gold bones: avatars, skins for the tiles, phrases for the table.
namespace Shop {

// As the store of the game asks for them: "avatars", "bones", "chatpacks", and the packs of "tokens",
// "dominoChips" and "goldBones". Missing if there is no such list.
Json List(std::string_view list);

// The reply to a game that wants to buy. Throws a Refusal if there is no such thing.
Json Sell(PlayerAccount& account, std::string_view kind, std::string_view id, std::string_view currency);
// Throws a Refusal if he does not own it.
void Wear(PlayerAccount& account, std::string_view kind, std::string_view id);
// Whether a phrase belongs to a pack that he owns. Games name it by the pack and its place there, as in
// "table-talk.07".
bool CanSay(const PlayerAccount& account, std::string_view phrase);

}
