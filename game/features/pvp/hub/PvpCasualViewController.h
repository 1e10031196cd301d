#pragma once

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/pvp/PvpCasualTierInfo.h"
#include "models/pvp/PvpLadder.h"
#include "models/pvp/PvpModel.h"

namespace Havrel {

class PvPService;
class PvpCasualMainView;

/// The logic of the hub. After a battle the header has the new standing at once, while the track still shows
/// the old one until it may play the change.
class PvpCasualViewController final : public Trackable {
public:
    PvpCasualViewController(Context& context, PvpCasualMainView& view);

    /// Only the tutorial waits for a standing that has yet to come. Another try is offered in place of the
    /// track when it can't be had.
    Routine Init();
    /// Once the player sees the hub.
    void PlayAnimations();

private:
    const PvpModel::Profile& GetUpdatedPlayerProfile() const;
    std::vector<PvpCasualTierInfo> TiersAround(const PvpPlayerProfile& profile) const;
    /// Tells whether there is one.
    Task<bool> FetchStanding();
    void AskAgain();
    Routine InitializeRewardTrack();
    void ShowStanding();
    void UpdateLeagueInfo() const;
    void CheckToShowLeaguePromotion() const;
    void OnTutorialAnimationDone() const;
    void TellTutorial() const;

    Task<> ClaimTierReward(int tierIndex);
    Task<> FindOpponent();
    void ShowBattleLog();

    /// A screen over the hub that has a context of its own.
    template <class TContext>
    void Open() const;

    const Ref<Context> _context;
    const Ref<PvpCasualMainView> _view;
    const Ref<IDatabaseService> _database;
    const Ref<PvPService> _service;
    const Ref<PvpModel> _model;
    const PvpLadder _ladder;
    std::weak_ptr<IPopupHandler> _battleLog;
};

}  // namespace Havrel
