#pragma once
#include "game/data/player/RatingType.h"
#include "game/ratings/InfinityScrollModel.h"
#include "game/ratings/RatingsScreenPageElement.h"
#include "game/ui/dialogs/LoadingCover.h"

#include <optional>

class IDataService;
class NetworkService;
class ScrollBar;
class Template;

// A leaderboard: it comes from the server page by page, the next one whenever the player reaches its end. His
// own row stays in sight: while it is scrolled away, a copy of it takes the place at the list's upper or
// lower end.
class RatingsScreenPage : public InfinityScrollModel<RatingsScreenPageElement, RatingScreenDataElement> {
public:
    ::RatingType RatingType = ::RatingType::World;

    // Asks for the first page of the present type. Until it comes, the old rows stay.
    void Initialize();
    bool NeedToDownloadPlayers() const { return needToDownloadPlayers; }
    const std::vector<RatingScreenDataElement>& Players() const { return playersData; }
    // The copy of the own row; none for who has no place in this list.
    Ref<RatingsScreenPageElement> UserScrollElement() const { return userScrollElement; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    void Disabled() override;

    void GenerateScrollElements() override;

private:
    // --- Pages
    void Load(int offset);
    Routine TakePage(int offset);
    void LoadMorePlayers();
    void StopLoad();
    void LoadAgain();
    static void ReadFlagsAhead(const std::vector<RatingPlayerInfo>& page);
    void AddPlayers(const std::vector<RatingPlayerInfo>& page);

    void Show();
    int RowHeight() const;
    void UpdateModelAfterLoad();
    void WaitDataScrollUpdated();

    // --- The own row
    std::optional<RatingScreenDataElement> TakeOwnRow();
    void PinOwnRow(const RatingScreenDataElement& own);
    void DestroyPlayerInfo();
    void SetUserScrollElement(RatingsScreenPageElement& view, const RatingScreenDataElement& row);
    void FindOwnRow();
    bool IsOwnRowAbove() const;
    void HidePinnedRow();
    void ShowPinnedRow();
    void KeepFree(float above, float below);

    Ref<Template> rowTemplate;
    Ref<SceneObject> window;    // through which the list is seen
    Ref<SceneObject> topHolder; // of the copy of the own row
    Ref<SceneObject> bottomHolder;
    float roomAbove = 0; // that the list leaves to it
    float roomBelow = 0;
    Ref<ScrollBar> scrollBar;

    std::vector<RatingScreenDataElement> playersData;
    Ref<RatingsScreenPageElement> myStats;           // the view that shows the own row
    Ref<RatingsScreenPageElement> userScrollElement; // the copy of it
    bool myStatsElementIsVisible = false;
    bool isUserInitVisibilityChecked = false; // it is still to be checked

    std::optional<int> awaitedOffset; // of the page that is on its way
    std::optional<LoadingCover> cover;
    Handle routine; // waits for it
    Handle scrollUpdate;
    bool needToDownloadPlayers = false; // a page is on its way, or there are no more

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
