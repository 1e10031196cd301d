#pragma once

#include <string>
#include <vector>

namespace OvrinNet::WebServices {

/// What analytics want to know of a look at a leaderboard.
struct LeaderboardTrackingParameters {
    void ResetObservedShortProfile() {
        ObservedShortProfileAccountIds.clear();
        ObservedShortProfileRank.clear();
    }

    std::string LeaderboardType = "regular";
    int PlayerRank = -1;
    int RankDelta = 0;
    std::vector<std::string> ObservedShortProfileAccountIds{};
    std::vector<std::string> ObservedShortProfileRank{};
};

}  // namespace OvrinNet::WebServices
