#pragma once
#include "engine/text/Json.h"
#include "server/PlayerAccount.h"

#include <cstdint>
#include <string_view>

// What players can buy with chips and gold bones: avatars, skins for the tiles, phrases for the table.
namespace Shop {

// As the store of the game asks for them: "avatars", "bones", "chatpacks", and the packs of "tokens",
// "dominoChips" and "goldBones". Missing if there is no such list.
Json List(std::string_view list);

// How much of a currency a game can sell at once. 0 if there are no packs of it.
std::int64_t LargestPack(std::string_view currency);

// Whether "avatar", "bone" or "chatpack".
bool IsGoods(std::string_view kind);
// The reply to a game that wants to buy. Throws a Refusal if there is no such thing.
Json Sell(PlayerAccount& account, std::string_view kind, std::string_view id, std::string_view currency);
// Throws a Refusal if he does not own it.
void Wear(PlayerAccount& account, std::string_view kind, std::string_view id);
// Whether a phrase belongs to a pack that he owns. Games name it by the pack and its place there, as in
// "table-talk.07".
bool CanSay(const PlayerAccount& account, std::string_view phrase);
// A prize: the first thing of the kind that he has not got yet.
void GiveNext(PlayerAccount& account, std::string_view kind);

}
