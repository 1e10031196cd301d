#pragma once

#include <memory>
#include <vector>

#include "data/AbilityType.h"
#include "game/features/characters/abilities/PowerMoveLevelCapsule.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "models/roster/RosterViewModels.h"

namespace Havrel {

class RosterCharacterModel;
struct AbilityData;
struct AbilityLevelCost;

/// An ability as it is, its levels, and what the selected one brings and costs. The power move is paid with
/// credits and an element, the passive with shards.
class AbilityPanel final : public Component {
public:
    static void Build(Builder<AbilityPanel>& ui);

    Event<> UpgradePressed;

    /// One who isn't recruited is shown with every level.
    void Show(std::shared_ptr<const RosterCharacterModel> character, AbilityType type,
              const RosterViewModels& models);
    void SetAbilityUpgradeInteractable(bool isInteractable) const {
        _upgradeButton->SetInteractable(isInteractable);
    }
    /// On the level that comes next.
    void PlayUpgradeAnimation(Handler<> onEnd) const;

private:
    int LevelCount() const;
    void ShowTrack() const;
    void InitializeSelectedLevelInfo(int zeroBasedLevel);
    void ShowSelectedDescription(int zeroBasedLevel) const;
    void ShowPowerMoveCost(const AbilityLevelCost& cost) const;
    void ShowPassiveCost(const AbilityLevelCost& cost) const;

    Wired<ImageComponent> _icon;
    Wired<Image> _progressWheel;
    Wired<TextComponent> _moveTitle;
    Wired<TextComponent> _currentLevelDescription;
    std::vector<Wired<PowerMoveLevelCapsule>> _capsules;
    Wired<Image> _subtitleBarBg;
    Wired<TextComponent> _currentLevelText;
    Wired<TextComponent> _selectedLevelDescription;
    Wired<TextComponent> _fullyUpgradedText;
    Wired<GameObject> _offer;
    Wired<TextComponent> _requiredLevelText;
    Wired<TextComponent> _creditsAmount;
    Wired<TextComponent> _elementAmount;
    Wired<ImageComponent> _shardImage;
    Wired<TextComponent> _shardAmount;
    Wired<Button> _upgradeButton;
    Wired<Image> _upgradeImage;
    Wired<GameObject> _disabledButton;
    Wired<InGameNotificationBlip> _upgradeNotification;

    RosterViewModels _models;
    std::shared_ptr<const RosterCharacterModel> _character;
    std::shared_ptr<const AbilityData> _currentAbility;
    AbilityType _type = AbilityType::PowerMove;
    int _currentAbilityLevel = 0;
};

using PowerMovesPanel = AbilityPanel;
using PassivePanel = AbilityPanel;

}  // namespace Havrel
