#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "backend/services/friends/SendFriendRequestByGamerId.h"
#include "backend/services/gamer-ids/ChangeGamerId.h"
#include "backend/services/gamer-ids/ReportGamerId.h"
#include "game/services/social/common/BusEvent.h"
#include "game/services/social/common/WebOutcome.h"
#include "game/services/social/gamer-id/GamerIdPurchaseHandler.h"
#include "game/services/social/gamer-id/IGamerIdNavigation.h"
#include "game/services/social/players/GamerInfo.h"
#include "game/services/social/players/SharedProfiles.h"

namespace Havrel {

class GamerIdModel;
class SocialManager;

/// Fetches names, and leads the player through the choice of his own. No task fails for the network's sake.
class GamerIdManager final : public Trackable {
public:
    struct Change {
        /// None when no answer has come.
        std::optional<WebServices::ChangeGamerIdResponse::State> Answer;
        /// What the moderation has made of it so far.
        GamerIdState State = GamerIdState::NotFound;
    };

    struct Search {
        /// Empty when nobody was found.
        Ref<PlayerInfo> Player;
        WebServices::SendFriendRequestByGamerIdResponse::FailureReasonCode Failure{};
    };

    explicit GamerIdManager(SocialManager& social);

    BusEvent<> RetrieveCompleted;
    /// At every end of the flow, with whether he has a new name.
    BusEvent<bool> ChangeCompleted;
    BusEvent<> ChangeIconCompleted;
    /// He wants another name while one still waits for the moderation.
    Event<> PendingValidation;

    // ---- Names

    /// The player's own, after the login.
    Task<> ExecuteGetGamerId();
    /// Fills the records of these players with names and profiles. What has come in the last minutes isn't
    /// asked for unless forced.
    Task<> GetGamerIds(std::vector<std::int64_t> accountIds, bool forceGet = false);
    Task<Ref<PlayerInfo>> GetGamerId(std::int64_t accountId);
    Task<Search> FindByGamerId(std::string gamerId);
    Task<ReportOutcome> ReportGamerId(WebServices::ReportGamerIdBody report);

    // ---- The player's own

    bool PlayerHasGamerId() const;
    bool ChangeGamerIdPopupNeeded(ChangeGamerIdContext context) const;
    /// The whole flow, with its popups and its price.
    Task<bool> ChangeGamerIdAsync(ChangeGamerIdContext context);
    /// For features that need a name: asks for one unless he has one, and tells whether he may go on.
    Task<bool> ShowGamerIdGate();

    /// Submits the alias, and waits a little for the moderation.
    Task<Change> ChangeGamerId(std::string alias, bool isPaid);
    /// Shows at once, and stays even when the server doesn't take it.
    Task<bool> ChangeGamerIcon(int iconId);

    /// From now on the player's resources are known, and renames are paid for: also one that has been
    /// validated while he was away.
    void StartPaying();

    GamerIdPurchaseHandler Purchase;

private:
    Task<> FetchGamerIds(std::vector<std::int64_t> accountIds);
    Task<bool> RunChangeFlow(ChangeGamerIdContext context);
    Task<bool> ShowChangeGamerIdPopup(ChangeGamerIdContext context, bool isPaid);
    Task<GamerIdState> PollChangeState();
    void PayWhatIsDue();
    IGamerIdNavigation& Navigation() const;

    SocialManager& _social;
    GamerIdModel& _model;
    SharedProfiles _profiles;
    RecentAnswers _recentNames;
    bool _isPaying = false;
};

}  // namespace Havrel
