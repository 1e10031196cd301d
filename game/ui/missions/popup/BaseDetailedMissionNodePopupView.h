#pragma once

#include <memory>
#include <string>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "data/MissionData.h"
#include "data/MissionDifficulty.h"
#include "data/database/IDatabaseService.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "engine/loop/Coroutine.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/missions/stars/CampaignStars.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/teams/enemies/EnemyWaves.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/requirements/RequirementService.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class IBattleDataWrapper;
struct Mission;

/// What a mission's popup shows wherever the mission comes from: its title and stars, the enemies wave by
/// wave, and the rewards. Its owner adds handlers and then calls the variant's `Initialize`, each time it
/// opens.
class BaseDetailedMissionNodePopupView : public TrackedView, public IInjectableComponent {
public:
    /// A variant adds to the column "Details" above the buttons, and to the row "Buttons" of the unlocked
    /// section.
    static void Build(Builder<BaseDetailedMissionNodePopupView>& ui);

    Event<std::shared_ptr<const Havrel::MissionData>, Havrel::MissionDifficulty> AutoWinPressed;
    /// It asks to be closed.
    Event<> ClosePressed;
    /// Followed by `ClosePressed`.
    Event<> RosterRedirection;

    void OnAutoWinButton() { AutoWinPressed(MissionData, MissionDifficulty); }
    void ShowRewards();

    void Inject(IServiceProvider& services) override {
        Fill(services, TopBar, DBService, _requirementService);
    }
    bool FullyOccludes() const override { return false; }
    Routine OnLeaveView() override;
    void OnBackOut() override { ClosePressed(); }

protected:
    /// Once the variant has set `TitleString` and its own members.
    void InternalInitialize(std::shared_ptr<const Havrel::MissionData> missionData,
                            Havrel::MissionDifficulty difficulty, BattleType battleType);
    /// As it leaves. An override clears its own, and then calls this.
    virtual void Reset();

    virtual void SetButtons() = 0;
    virtual void SetStars() = 0;
    /// Adds to `Rewards`, which is empty by then.
    virtual void SetRewards() = 0;
    virtual void OnStartButton() = 0;

    bool AreRequirementMet(RequirementService::Requirements requirements) const;
    // Each shows one of the two sections at the bottom.
    void ShowUnlocked() const;
    /// For a mission that waits for the one before it, or the first of a node that is locked.
    void ShowLocked(int missionIndex) const;
    /// For a mission that can be won only once, and has been.
    void ShowWon() const;
    /// With a way to the roster where that is where they can be met.
    void ShowUnmet(RequirementService::Requirements requirements) const;

    Ref<ITopBar> TopBar;
    Ref<IDatabaseService> DBService;
    std::shared_ptr<const Havrel::MissionData> MissionData;
    Havrel::MissionDifficulty MissionDifficulty{};
    /// For `SetLocalizedText`.
    std::string TitleString;

    Wired<CampaignStars> Stars;
    Wired<RewardTiles> Rewards;
    Wired<ButtonComponent> StartButton;

private:
    void SetBackground(const IBattleDataWrapper& battle) const;
    void SetBonus(const Mission& content) const;
    void ShowSection(bool isLocked, bool offersRoster) const;
    void OnBonusButton() const { Activate(_bonusContent, !_bonusContent->IsActiveSelf()); }
    void OnRosterRedirection();

    Ref<RequirementService> _requirementService;
    Wired<TextComponent> _titleComponent;
    Wired<ImageComponent> _background;
    Wired<EnemyWaves> _enemies;
    Wired<ScrollView> _rewardsScrollRect;
    Wired<GameObject> _bonusButton;
    Wired<GameObject> _bonusContent;
    Wired<TextComponent> _bonusTextComponent;
    Wired<GameObject> _lockedButtonSection;
    Wired<GameObject> _unlockedButtonSection;
    Wired<TextComponent> _lockedNodeMissionText;
    Wired<GameObject> _requirementButton;
    NotCloned<std::shared_ptr<Coroutine>> _showcase;
};

}  // namespace Havrel
