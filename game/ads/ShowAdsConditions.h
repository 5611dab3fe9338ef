#pragma once

class IDataService;
class RemoteConfigData;
class UserData;

// Which ads a player may see, by what he has bought and how many matches he has played.
class ShowAdsConditions {
public:
    static bool ShouldShowAdsDefault(const UserData& userData);
    static bool ShouldShowAdsInterstitial(int playedMatchesCount, const UserData& userData);
    static bool ShouldShowAdsRewarded(int playedMatchesCount, IDataService& dataService);
    static bool ShouldShowAdsBanner(IDataService& dataService);

    // Where nothing is staked, a match may cost a whole video in place of an ad that can be skipped.
    static bool IsWholeVideoDue(int wager, const RemoteConfigData& config);
};
