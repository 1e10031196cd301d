#pragma once

#include <memory>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Receipt.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class PvpModel;
class ServerDispatcher;
class Spending;
struct BattleEndResponse;
struct CharacterState;
struct ClaimPvpCasualRewardResponse;
struct ClaimPvpDefenseResourcesWonResponse;
struct CleanUnfinishedPvpBattleStateResponse;
struct RefreshCasualPVPMatchmakingResponse;
struct SpriteDataRef;

/// The player's standing in PvP: it asks for it, and applies the answers to the models. No task fails for the
/// network's sake.
class PvPService final : public Trackable {
public:
    PvPService(Ref<Context> root, Ref<ServerDispatcher> dispatcher, Ref<Spending> spending,
               Ref<PvpModel> model);

    /// The player is to be told of a forced defeat (`PvpPreferences`).
    Event<> BattleForfeited;

    bool IsPvpFeatureEnabled() const;
    /// Also that the player meets its requirements.
    bool IsAvailable() const;

    /// At start-up, for a player who has PvP: fetches the profile, and sees to the cache of opponents.
    void CacheMatchmaking();
    /// Asks for it if there is none. There may be none afterwards, too.
    Task<> EnsureProfile();
    /// Whether rewards wait, and whether the player has been attacked.
    void RefreshBadges() const;
    void SetDefenseLogsSeen() const;

    /// With all tiers below it.
    Task<Receipt> ClaimTierReward(int tierIndex);
    /// What the defence has earned. The player isn't told.
    void TryClaimPvpDefenseResourcesWon() const;
    /// By uid, in the order of the slots.
    Task<Receipt> SaveDefenseTeam(OrderedDictionary<std::string, std::shared_ptr<CharacterState>> team);
    /// Buys a new list of opponents.
    Task<Receipt> RefreshOpponents();

    /// One that a crash has left open is cleaned up, and counts as lost.
    void CheckLastPvpBattleFinishedState() const;
    void CleanUnfinishedPvpBattleState() const;

    /// Of the team that the player last attacked with, else of the first; of the strongest characters without
    /// any, and for the first attack, which they fight.
    int GetPlayerTeamPowerScore() const;
    /// Where all battles between players take place.
    static std::shared_ptr<const SpriteDataRef> GetLeagueBackground();

private:
    Receipt ApplyClaim(const ClaimPvpCasualRewardResponse& reply);
    Receipt ApplyRefresh(const RefreshCasualPVPMatchmakingResponse& reply);
    void OnDefenseResourcesWon(const ClaimPvpDefenseResourcesWonResponse& reply) const;
    void OnBattleEnded(const BattleEndResponse& reply) const;
    void OnCleanedUp(const CleanUnfinishedPvpBattleStateResponse& reply);

    const Ref<Context> _root;
    const Ref<ServerDispatcher> _dispatcher;
    const Ref<Spending> _spending;
    const Ref<PvpModel> _model;
};

}  // namespace Havrel
