#pragma once

#include <optional>

#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/ContextId.h"

namespace Havrel {

class BattleModel;

/// The bars, the services that the features of the home screen share, and one feature context at a time. It
/// is made anew after each battle.
class HomeContext final : public AHomeContext {
public:
    explicit HomeContext(Context& root, std::optional<ContextId> goToNextContextIdUponLoading = {},
                         std::shared_ptr<const BattleModel> wonBattle = nullptr);

    Routine LoadContext() override;
    void OnLoadingViewFinished() override;

    void OnEnteringLivingWorld() override;
    void OnEnteringMainHub() override;
    void GetTutorialState() override;
    void UpdateTitleAndPortraitReadyToUnlock() override;
    void ConsumeLastReceivedDeeplink() override;

private:
    void OnContextDispose() override;

    void RegisterNotices();
    bool BeginsWithBattle();
    Routine LoadBars();
    void Listen();
    void TryUnlockNewLocation();

    const std::optional<ContextId> _goToNextContextIdUponLoading;
    std::shared_ptr<const BattleModel> _wonBattle;
    std::optional<double> _lastGetTutorialStateCallTime;
};

}  // namespace Havrel
