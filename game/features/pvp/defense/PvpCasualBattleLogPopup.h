#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "client-kit/navigation/PopupHandlerBase.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "game/features/pvp/defense/BattleLogItemView.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

class SocialManager;

/// The attacks on the player's defence, the latest first.
class PvpCasualBattleLogPopupView final : public PopupViewBase, public IInjectableComponent {
public:
    static void Build(Builder<PvpCasualBattleLogPopupView>& ui);

    void FillLogs(const PvpDefenseLogModel& logs);

    void Inject(IServiceProvider& services) override;

private:
    ChildPool<BattleLogItemView> _logs;
    Wired<ScrollView> _scroll;
    Wired<GameObject> _emptyContainer;
    Ref<IDatabaseService> _database;
    Ref<SocialManager> _social;
};

class PvpCasualBattleLogPopupHandler final : public PopupHandlerBase<PvpCasualBattleLogPopupView> {
public:
    explicit PvpCasualBattleLogPopupHandler(std::shared_ptr<const PvpDefenseLogModel> logs)
        : _logs(std::move(logs)) {}

    bool CanBackOut() const override { return true; }
    void OnShow() override;

private:
    const std::shared_ptr<const PvpDefenseLogModel> _logs;
};

}  // namespace Havrel
