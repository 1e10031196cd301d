#pragma once

#include <vector>

#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/characters/EquippablesComponent.h"
#include "game/ui/widgets/progress/NotchedNumericProgressBarComponent.h"
#include "game/ui/widgets/progress/StarTierComponent.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

/// A stronghold in the roster, with how far its production has come and the one thing to do about that.
class StrongholdRosterPortrait final : public Component {
public:
    static void Build(Builder<StrongholdRosterPortrait>& ui);

    Event<Ref<StrongholdModel>> ClickAction;
    /// Only for one that is locked, and whose shards the player holds.
    Event<Ref<StrongholdModel>> UnlockElementAction;
    Event<Ref<StrongholdModel>> ButtonAction;

    void Initialize(Ref<StrongholdModel> stronghold, Ref<const ResourceModel> resources);
    /// Shows its stronghold as it is now.
    void UpdateFromNewState();
    void ResetView();

private:
    void DisplayStrongholdFaction() const;
    void SetupResourceGeneration();
    std::string_view CurrentLook(const StrongholdProduction& production) const;
    void OnClick() { ClickAction(Ref(_elementModel)); }
    void OnUnlockElement() { UnlockElementAction(Ref(_elementModel)); }
    void OnButtonPressed() { ButtonAction(Ref(_elementModel)); }

    Wired<Animator> _animator;
    Wired<Ticker> _ticker;
    Wired<PortraitImage> _image;
    Wired<Image> _factionColor;
    Wired<ImageComponent> _factionIcon;
    std::vector<Wired<ImageComponent>> _currencyIcons;
    Wired<TextComponent> _strongholdName;
    Wired<StarTierComponent> _stars;
    Wired<TechsComponent> _techs;
    Wired<TextComponent> _powerText;
    Wired<TextComponent> _conditionRequiredToUnlock;
    Wired<TextComponent> _resourceProductionIfUnlock;
    Wired<GameObject> _unlockButton;
    Wired<NotchedNumericProgressBarComponent> _notchedProgressBar;
    Wired<TimerComponent> _timer;
    Wired<TextComponent> _startButtonCostText;
    Wired<TextComponent> _speedUpButtonCostText;

    Ref<StrongholdModel> _elementModel;
    Ref<const ResourceModel> _resourceModel;
    std::string_view _look;
};

}  // namespace Havrel
