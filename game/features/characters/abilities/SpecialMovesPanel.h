#pragma once

#include "game/features/characters/abilities/AbilityPanel.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

/// A character's power move and passive, a tab each. It covers its parent.
class SpecialMovesPanel final : public Component {
public:
    static void Build(Builder<SpecialMovesPanel>& ui);

    Event<AbilityType> TabPressed;
    /// With what to call once the upgrade is on its way.
    Event<AbilityType, Handler<>> UpgradeAction;
    Event<> UpgradeAnimationEnded;
    // For a tab of synergies, which it doesn't have yet. The first two are raised with a character's uid.
    Event<std::string> CharacterSynergyUpgradeAction;
    Event<std::string> SynergyGroupCharacterPressed;
    Event<> CharacterFindAction;

    void SetRosterViewModels(const RosterViewModels& models) { _models = models; }

    /// For any other type it shows only the character.
    void Show(std::shared_ptr<const RosterCharacterModel> character, AbilityType type);
    /// Shows the open tab anew.
    void UpdateSpecialMovesPanel();
    void Hide() const { GetGameObject()->SetActive(false); }
    bool IsOpen() const { return GetGameObject()->IsActiveSelf(); }
    void SetAbilityUpgradeInteractable(bool isInteractable) const {
        _ability->SetAbilityUpgradeInteractable(isInteractable);
    }

    void OnCreated() override;

private:
    void ShowCharacter() const;
    void OnUpgradePressed();

    Wired<Image> _gradientTop;
    Wired<PortraitImage> _portrait;
    Wired<TextComponent> _characterName;
    Wired<TextComponent> _realName;
    Wired<TabsComponent> _tabs;
    Wired<AbilityPanel> _ability;

    RosterViewModels _models;
    std::shared_ptr<const RosterCharacterModel> _character;
    AbilityType _currentAbilityType = AbilityType::PowerMove;
};

}  // namespace Havrel
