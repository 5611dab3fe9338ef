/*
 * Loads a leaderboard page by page and keeps the player's own row in sight. Load() starts the
 * routine TakePage(), which waits for the server and adds to playersData; a first page then goes
 * to Show(), a later one to UpdateModelAfterLoad(). The base class holds a pointer to playersData,
 * so each change to it must be followed by SetModelList(). Frame() asks for the next page near the
 * list's end, with needToDownloadPlayers as the gate, and swaps the real own row and its pinned
 * copy.
 */
#include "game/ratings/RatingsScreenPage.h"

#include "engine/draw/Picture.h"
#include "engine/draw/PicturesAhead.h"
#include "engine/scene/Template.h"
#include "engine/text/Log.h"
#include "engine/ui/Column.h"
#include "engine/ui/ScrollBar.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/GameplayConstants.h"
#include "game/data/IDataService.h"
#include "game/data/OldUiFlow.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/profile/CountryCodes.h"
#include "game/profile/LevelInfo.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr float ScrollUpdatedTime = 0.1f;
// Looked at before a page is asked for, and the list is not cut to it: with 299 rows one more page
// still comes.
constexpr int MaxLeaderboardLength = 300;
constexpr int shortestPage = 30; // after a shorter list there is nothing more to ask for
constexpr float listEnd = 0.05f; // of the scroll bar
constexpr double secondsUntilAskedAgain = 1;

bool IsSwitchingWindow() {
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    return menu && menu->menuHistory->SwitchingWindow();
}

}

void RatingsScreenPage::Fields(FieldList& f) {
    InfinityScrollModel::Fields(f);
    f("rowTemplate", rowTemplate);
    f("window", window);
    f("topHolder", topHolder);
    f("bottomHolder", bottomHolder);
    f("roomAbove", roomAbove);
    f("roomBelow", roomBelow);
    f("scrollBar", scrollBar);
    f("type", RatingType);
}

void RatingsScreenPage::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    GenerateScrollElements();
    OnElementSet.Add(this, &RatingsScreenPage::SetUserScrollElement);
}

void RatingsScreenPage::GenerateScrollElements() {
    for (int i = 0; i < PoolSize(); ++i) {
        SceneObject& row = rowTemplate->Create(scrollRect->content);
        row.SetActive(false); // until there is somebody to show
        AddElement(*row.Get<RatingsScreenPageElement>());
    }
    // All rows come from one template, so the first stands for the others. Here and in RowHeight()
    // the pool must have at least one view.
    ReadPicturesAhead(Elements().front()->Object());
}

void RatingsScreenPage::Enabled() {
    networkService->OnSignInComplete.AddForNow(this, &RatingsScreenPage::LoadAgain);
    Initialize();
}

void RatingsScreenPage::Disabled() {
    // The load ends first, so that no late page fills the list again. Clear() then empties
    // playersData itself, through the model's pointer.
    StopLoad();
    DestroyPlayerInfo();
    Clear();
    for (const Ref<RatingsScreenPageElement>& row : Elements()) row->Object().SetActive(false);
}

void RatingsScreenPage::Frame() {
    if (IsSwitchingWindow()) return;
    // Done before the gate below, so the pinned copy follows the scrolling while a page is on its
    // way, too.
    FindOwnRow();
    if (needToDownloadPlayers || scrollBar->Value() >= listEnd) return;
    // Set before the call, which may decide that there is nothing to ask for. The gate then stays
    // shut until Initialize() loads a new list, and Frame() does not try again.
    needToDownloadPlayers = true;
    LoadMorePlayers();
}

// --- Pages

void RatingsScreenPage::Initialize() {
    DestroyPlayerInfo();
    Load(0);
}

void RatingsScreenPage::LoadMorePlayers() {
    const int count = static_cast<int>(playersData.size());
    if (count < shortestPage || count >= MaxLeaderboardLength) return;
    const bool isDaily = RatingType == RatingType::Daily;
    if (isDaily && count >= dataService->Promotions().LeaderBoardDailyTotalPlayers) return;
    Load(count);
}

void RatingsScreenPage::Load(int offset) {
    StopLoad();
    needToDownloadPlayers = true;
    // Set after StopLoad(), which resets it. LoadAgain() reads it to know which page is still
    // owed.
    awaitedOffset = offset;
    if (!Situation::LostConnectionMain()) cover.emplace(LoadingLook{.showBack = false});
    routine = Start(TakePage(offset));
}

void RatingsScreenPage::StopLoad() {
    // A delayed call left from the page before would open the gate in the middle of the next load.
    Stop(scrollUpdate);
    Stop(routine);
    awaitedOffset.reset();
    cover.reset();
}

// However long the server takes, but the player is held no longer than for one answer. A page that is lost
// with its line is asked for again when there is another one.
Routine RatingsScreenPage::TakePage(int offset) {
    NetworkService::RatingPage page;
    while (true) {
        const AsyncResult<bool> hasCome;
        const Callback<bool> tell(this, [=](bool has) { hasCome.Complete(has); });
        page = offset == 0 ? networkService->GetRatingPage(RatingType, tell)
                           : networkService->GetRatingPage(RatingType, tell, offset);
        if (co_await hasCome) break;
        cover.reset();
        co_await RealSeconds(secondsUntilAskedAgain);
        // awaitedOffset keeps its value here, and so LoadAgain() can ask for the same page after
        // the next sign-in.
        if (Situation::LostConnectionMain()) co_return;
    }
    ReadFlagsAhead(*page);
    co_await NextFrame();
    awaitedOffset.reset();
    cover.reset();
    // The old rows go only now that the new ones are here. Nothing is awaited between this and
    // Show(), so no frame meets views whose rows are gone.
    if (offset == 0) playersData.clear();
    AddPlayers(*page);
    // With an offset of 60 and an empty page the size is still 60. The routine then ends without
    // WaitDataScrollUpdated(), the gate stays shut, and no more pages are asked for.
    const bool hasGrown = std::cmp_greater(playersData.size(), offset);
    if (offset > 0 && !hasGrown) co_return; // the last ones have come already
    offset == 0 ? Show() : UpdateModelAfterLoad();
    WaitDataScrollUpdated();
}

// They lie in many sheets, of which the list may need any.
void RatingsScreenPage::ReadFlagsAhead(const std::vector<RatingPlayerInfo>& page) {
    const CountryCodes& countries = *MainManager::I->countryCodesHolder;
    for (const RatingPlayerInfo& player : page) {
        if (const Ref<Picture> flag = countries.GetFlag(player.country)) flag->ReadAhead();
    }
}

void RatingsScreenPage::LoadAgain() {
    if (awaitedOffset) Load(*awaitedOffset);
}

void RatingsScreenPage::AddPlayers(const std::vector<RatingPlayerInfo>& page) {
    const auto maximum = static_cast<std::size_t>(dataService->Settings().GameplayConstants.MaxNameLength);
    int impossible = 0;
    for (const RatingPlayerInfo& player : page) {
        // Rank 0 passes: that is a player without a place, whose row says "N/A".
        if (player._id.empty() || player.rank < 0) {
            ++impossible;
            continue;
        }
        const std::string level = LocalizationService::I->GetString(LevelInfo::I->GetData(player.level).Name);
        playersData.push_back({player, PlayerData::FullName(player.firstName, player.lastName, maximum),
                               level + OldUiFlow::LevelNamePostfix(player.level)});
    }
    if (impossible > 0) Log::Warning("{} players of a leaderboard cannot be there", impossible);
}

// --- What is seen of them

int RatingsScreenPage::RowHeight() const {
    return static_cast<int>(Elements().front()->Object().Size().y);
}

void RatingsScreenPage::Show() {
    myStats = nullptr;
    // TakeOwnRow() moves rows about in playersData, so it comes before the model gets the list.
    // The copy is pinned before the report below, which reads the place from its text.
    if (const std::optional<RatingScreenDataElement> own = TakeOwnRow()) PinOwnRow(*own);
    if (RatingType == RatingType::Daily) {
        AnalyticsManager::SendDailyLeaderBoardViewed(userScrollElement ? userScrollElement->PositionText()
                                                                       : "N/A");
    }
    SetModelList(playersData, RowHeight(), 0);
    StartDataInit();
    // InitData() leaves views without a row as they were, so with 5 players the views from the
    // sixth on are switched off.
    for (std::size_t i = 0; i < Elements().size(); ++i) {
        Elements()[i]->Object().SetActive(i < playersData.size());
    }
    scrollRect->SetPosition({0, 1});
}

// The list has grown below what the player sees, and that stays as it is.
void RatingsScreenPage::UpdateModelAfterLoad() {
    // The first view keeps its row, but the limits must be worked out anew, as they are shares of
    // the whole. Scrolled down by 45 rows, the position is 1 - 45/50 = 0.1 among 50 rows and 0.55
    // among 100.
    SetModelList(playersData, RowHeight(), TopIndex());
    OnScroll();
}

void RatingsScreenPage::WaitDataScrollUpdated() {
    scrollUpdate = CallLater(ScrollUpdatedTime, [this] { needToDownloadPlayers = false; });
}

// --- The own row

// The server tells it first. In the list it stands in its place, if all those above it are there.
std::optional<RatingScreenDataElement> RatingsScreenPage::TakeOwnRow() {
    const std::string& userId = dataService->User().userId;
    const auto found = std::ranges::find(playersData, userId, &RatingScreenDataElement::Id);
    if (found == playersData.end()) return std::nullopt;
    // Copied, because the erasing below would leave the iterator invalid. It takes out every row
    // with this id, should he be told twice.
    const RatingScreenDataElement own = *found;
    std::erase_if(playersData, [&](const RatingScreenDataElement& row) { return row.Id() == userId; });
    const int rank = own.Data.rank;
    // With 50 others, rank 51 still fits, right at the end. At rank 52 somebody above him is not
    // there yet, so he is only pinned; rank 0 is not put in either.
    const bool isInList = rank >= 1 && rank <= std::ssize(playersData) + 1;
    if (isInList) playersData.insert(playersData.begin() + rank - 1, own);
    return own;
}

void RatingsScreenPage::PinOwnRow(const RatingScreenDataElement& own) {
    // There is no older copy to remove: Initialize() destroys it before a first page is loaded.
    userScrollElement = rowTemplate->Create(bottomHolder).Get<RatingsScreenPageElement>();
    userScrollElement->SetData(own);
    // A first guess from the rank alone: with 12 views, rank 5 hides the copy and rank 200 shows
    // it.
    const bool isFarBelow = own.Data.rank == 0 || own.Data.rank > PoolSize();
    userScrollElement->Object().SetActive(isFarBelow);
    KeepFree(0, isFarBelow ? roomBelow : 0);
    // Makes the next FindOwnRow() act even if myStatsElementIsVisible, perhaps left from the list
    // before, happens to agree, and so the guess is put right.
    isUserInitVisibilityChecked = true;
}

void RatingsScreenPage::DestroyPlayerInfo() {
    if (userScrollElement) userScrollElement->Object().Destroy();
    userScrollElement = nullptr;
    KeepFree(0, 0);
}

// Called for each row that a view gets. A view that passes to another row gives up myStats only if
// it still holds it, since the own row may have gone to another view by then.
void RatingsScreenPage::SetUserScrollElement(RatingsScreenPageElement& view,
                                             const RatingScreenDataElement& row) {
    const bool isOwn = row.Id() == dataService->User().userId;
    if (isOwn) {
        myStats = &view;
    } else if (myStats == &view) {
        myStats = nullptr;
    }
}

void RatingsScreenPage::FindOwnRow() {
    // In sight means below topHolder and above bottomHolder; y grows upwards. Without a view for
    // the own row it is out of sight.
    const bool isInWindow =
        myStats && !IsOwnRowAbove() && myStats->Object().WorldPosition().y > bottomHolder->WorldPosition().y;
    const bool isFirstCheck = std::exchange(isUserInitVisibilityChecked, false);
    if (isFirstCheck || isInWindow != myStatsElementIsVisible) isInWindow ? HidePinnedRow() : ShowPinnedRow();
}

// After a fast fling no view shows it any more.
bool RatingsScreenPage::IsOwnRowAbove() const {
    if (myStats) return myStats->Object().WorldPosition().y >= topHolder->WorldPosition().y;
    // TopIndex() 20 means that ranks 1 to 20 lie above the first view, which shows rank 21. The
    // copy must exist here: FindOwnRow() calls this only with myStats set, ShowPinnedRow() only
    // after its check for the copy.
    const int rank = userScrollElement->Data.Data.rank;
    return rank >= 1 && rank <= TopIndex();
}

void RatingsScreenPage::HidePinnedRow() {
    myStatsElementIsVisible = true;
    if (userScrollElement) userScrollElement->Object().SetActive(false);
    KeepFree(0, 0);
}

void RatingsScreenPage::ShowPinnedRow() {
    // Noted even when there is no copy, or FindOwnRow() would call this again in each frame.
    myStatsElementIsVisible = false;
    if (!userScrollElement) return;
    const bool isAbove = IsOwnRowAbove();
    userScrollElement->Object().SetParent(isAbove ? topHolder : bottomHolder, false);
    userScrollElement->Object().SetActive(true);
    isAbove ? KeepFree(roomAbove, 0) : KeepFree(0, roomBelow);
}

// The window gets smaller, and the list in it stays where it is. At its end it can be drawn up by as much.
void RatingsScreenPage::KeepFree(float above, float below) {
    // With 80 below, the window gets size -80 and offset 40: its lower edge rises by 80 and the
    // upper one stays. The scroll area in it gets 80 and -40, which cancels this.
    const auto setEdges = [](SceneObject& object, float top, float bottom) {
        Place place = object.Place();
        place.size.y = -top - bottom;
        place.offset.y = (bottom - top) / 2;
        object.SetPlace(place);
    };
    setEdges(*window, above, below);
    setEdges(scrollRect->Object(), -above, -below);
    scrollRect->content->Get<Column>()->padding.bottom = below;
}
