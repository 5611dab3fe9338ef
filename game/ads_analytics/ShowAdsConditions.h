#pragma once

class IDataService;
class UserData;

// Which ads a player may see, by what he has bought and how many matches he has played.
class ShowAdsConditions {
public:
    static bool ShouldShowAdsDefault(const UserData& userData);
    static bool ShouldShowAdsInterstitial(int playedMatchesCount, const UserData& userData);
    static bool ShouldShowAdsRewarded(int playedMatchesCount, IDataService& dataService);
    static bool ShouldShowAdsBanner(IDataService& dataService);
};
