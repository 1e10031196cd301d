#pragma once

#include "backend/values/Values.h"

namespace OvrinNet::WebServices {

/// How the moderation of a guild's name stands.
struct AliasInformation {
    enum class AliasPendingStatus {
        Validated,
        Pending,
        Refused,
        ModeratedByVarrest,
        Duplicate,
        ModeratedByCommunitySift
    };
    friend constexpr auto WireTexts(AliasPendingStatus) { return std::array{"v", "p", "r", "m", "d", "c"}; }

    AliasPendingStatus lastAliasPendingStatus = AliasPendingStatus::Validated;
    int nbrUpdatesRemaining = 0;

    FieldTable Fields() {
        return {{"lastAliasPendingStatus", lastAliasPendingStatus},
                {"nbrUpdatesRemaining", nbrUpdatesRemaining}};
    }
};

}  // namespace OvrinNet::WebServices
