/*
 * Describes the "importFriendsFromFacebook" POST: a bounded queue of ids goes out and a single
 * failure code for the whole import comes back.
 */
#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct ImportFriendsFromFacebookBody {
    static constexpr int FacebookIdLimit = 100;

    // Built with the same limit that the friend rules test, so raising it takes one change.
    LimitedQueue<std::string> facebookIds{FacebookIdLimit};

    FieldTable Fields() { return {{"facebookIds", facebookIds}}; }
};

struct ImportFriendsFromFacebookResponse {
    // A cacheable answer to a POST; the friend rules tie it to an equal body.
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnSend,
                                             std::chrono::minutes(2)};

    enum class FailureReasonCode { None, CallerLimit, ServiceUnavailable, NotLoggedOnFacebook };
    friend constexpr auto WireTexts(FailureReasonCode) {
        // Short codes and full names are mixed, and position decides: CallerLimit is "m",
        // ServiceUnavailable is "u".
        return std::array{"None", "m", "u", "NotLoggedOnFacebook"};
    }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Makes friends of those whom the player knows on the social network.
using ImportFriendsFromFacebookRequest =
    Post<"importFriendsFromFacebook", ImportFriendsFromFacebookBody, ImportFriendsFromFacebookResponse>;

}  // namespace OvrinNet::WebServices
