/*
 * Declares a mission popup that plugs its own buttons, stars and rewards into the base through
 * private overrides. The owner subscribes to the two events, calls Initialize, and reports later
 * changes through the update methods.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "core/events/Event.h"
#include "engine/objects/GameObject.h"
#include "game/ui/missions/auto-win/AutoWinButton.h"
#include "game/ui/missions/popup/BaseDetailedMissionNodePopupView.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/Ticker.h"

namespace Havrel {

class CampaignNodeModel;
class LivingWorldMissionModel;
struct LivingWorldConfig;

/// The popup of a chapter's mission. It adds the wins that are left for today, and the buttons that use them
/// up or buy new ones.
class CampaignDetailedMissionNodePopupView final : public BaseDetailedMissionNodePopupView {
public:
    static void Build(Builder<CampaignDetailedMissionNodePopupView>& ui);

    Event<> MissionStartPressed;
    Event<> RefreshWinsPressed;

    // The type is qualified because the base has a member named MissionDifficulty, which would
    // hide it here.
    void Initialize(Ref<CampaignNodeModel> chapter, Ref<LivingWorldMissionModel> mission,
                    Havrel::MissionDifficulty difficulty, std::int64_t refreshCost);
    // Just stores the price. The button shows it once SetButtons runs again, so call this before
    // UpdateAutoWins.
    void UpdateRefreshCost(std::int64_t refreshCost) noexcept { _refreshCost = refreshCost; }
    void UpdateAutoWins();

private:
    void Reset() override;
    void SetButtons() override;
    void SetStars() override;
    void SetRewards() override;
    void OnStartButton() override { MissionStartPressed(); }

    int WinsRemaining() const;
    void SetUpWinsRemaining();
    void ShowCountdown();
    void ShowWinButtons() const;

    Wired<AutoWinButton> _autoWinButton;
    Wired<ButtonComponent> _replenishButton;
    Wired<TextComponent> _winsRemainingText;
    Wired<TextComponent> _replenishTimerText;
    Wired<GameObject> _replenishSection;
    Wired<Ticker> _ticker;

    Ref<CampaignNodeModel> _nodeModel;
    Ref<LivingWorldMissionModel> _missionModel;
    // Set in Initialize, and needed by whatever counts wins.
    std::shared_ptr<const LivingWorldConfig> _livingWorldConfig;
    // In gems, as the refresh button shows it.
    std::int64_t _refreshCost = 0;
};

}  // namespace Havrel
