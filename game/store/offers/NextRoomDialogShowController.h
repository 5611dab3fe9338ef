#pragma once
#include "engine/scene/Callback.h"
#include "game/store/offers/NextRoomView.h"

#include <string_view>
#include <vector>

struct RoomFromServerData;

// Decides when players are offered a pack of chips that opens a better room than they can afford. After a
// match the offer comes in one half hour of the day; the banner among the rooms shows it at every third look.
// Whoever has bought it is left in peace for a week.
//
// The packs are the store's. While it has none, there is no offer.
class NextRoomDialogShowController {
public:
    // The pack and the room of the last check that was passed.
    static inline NextRoomView currentViewData;

    // After a match. False if there is no offer now, and then the action does not run either.
    static bool TryShowUpsell(std::uint64_t userDominoChipsAmount, const Callback<>& onClose);

    // Each question counts as a look.
    static bool ShouldShowBannerTwoPlayers(std::uint64_t userDominoChipsAmount);
    static bool ShouldShowBannerFourPlayers(std::uint64_t userDominoChipsAmount);
    static void ShowUpsellFromBanner();

    static void SetLastPurchaseDate();

private:
    static bool CheckTheLastPurchase();
    static bool CheckTimer(int& timerSecondsLeft);

    static bool CheckProducts(std::uint64_t userDominoChipsAmount);
    static void InitProductViews();
    static bool CheckNoPurchase();
    static bool CheckProduct(const NextRoomProductView& product, std::uint64_t userDominoChipsAmount);
    static bool CheckProductNoPurchase(std::string_view id);

    static bool GetNextRoomByProduct(const NextRoomProductView& product, std::uint64_t userDominoChipsAmount);
    // Its name; none if no better one opens.
    static std::string GetNextRoom(std::uint64_t currentChips, std::uint64_t futureChips);
    static const RoomFromServerData& FindBestRoom(const std::vector<RoomFromServerData>& rooms,
                                                  std::uint64_t currentChips);

    static bool CheckBanner(std::string_view key, std::uint64_t userDominoChipsAmount);
    static bool CheckBannerCounter(std::string_view key);

    static inline std::vector<NextRoomProductView> productsViews; // the smallest first
    static inline bool checkNoPurchase = false; // he has played for long without buying anything
};
