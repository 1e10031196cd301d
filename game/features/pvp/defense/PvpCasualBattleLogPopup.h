/*
 * Declares the battle log popup in two halves. The handler fetches the logs and decides when, and
 * the view owns the widgets, the pool of rows and the services that filling a row needs. They meet
 * in Waiting, which takes the running fetch, and in FillLogs, which replaces the rows.
 */
#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "client-kit/navigation/PopupHandlerBase.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "game/features/pvp/defense/BattleLogItemView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/widgets/lists/AwaitedContent.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

class SocialManager;

/// The attacks on the player's defence, the latest first.
class PvpCasualBattleLogPopupView final : public PopupViewBase, public IInjectableComponent {
public:
    static void Build(Builder<PvpCasualBattleLogPopupView>& ui);

    void FillLogs(const PvpDefenseLogModel& logs);
    AwaitedContent& Waiting() const { return *_waiting; }

    void Inject(IServiceProvider& services) override;

private:
    // Build sets its parent to the scroll list's content, which has to happen before a row is
    // taken.
    ChildPool<BattleLogItemView> _logs;
    Wired<ScrollView> _scroll;
    Wired<AwaitedContent> _waiting;
    Wired<GameObject> _emptyContainer;
    // Set by Inject. FillLogs dereferences both services without a check, so injection must come
    // first.
    Ref<IDatabaseService> _database;
    Ref<SocialManager> _social;
};

/// Shows the log as it is now: attacks come in while the player is here.
class PvpCasualBattleLogPopupHandler final : public PopupHandlerBase<PvpCasualBattleLogPopupView> {
public:
    explicit PvpCasualBattleLogPopupHandler(Ref<Context> pvp) : _pvp(std::move(pvp)) {}

    bool CanBackOut() const override { return true; }
    void OnShow() override;

private:
    void AwaitLogs();
    Task<bool> FetchLogs() const;

    const Ref<Context> _pvp;
};

}  // namespace Havrel
