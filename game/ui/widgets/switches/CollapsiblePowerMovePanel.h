#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "data/AbilityType.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class HvSoundController;

/// Folds a character's abilities down to their header, and remembers which kind was looked at. Its owner
/// fills in the details.
class CollapsiblePowerMovePanel final : public Component, public IInjectableComponent {
public:
    /// A card with the parts "HeaderContent", "Expanded" and "Collapsed", for the template to fill. Its tabs
    /// are bound to `OpenPanelOn`.
    static void Build(Builder<CollapsiblePowerMovePanel>& ui);

    static constexpr int IndexOfAbilityType(AbilityType type) noexcept { return static_cast<int>(type); }
    static constexpr AbilityType AbilityTypeByIndex(int index) noexcept {
        return static_cast<AbilityType>(index);
    }

    /// With the index of the tab; also when it was open already.
    Event<int> OpenAbilityPanel;
    Event<> CloseAbilityPanel;
    int AbilityIndexSelected = 0;

    void HeaderButtonPressed() { _isOpen ? ClosePanel() : OpenPanel(); }
    void OpenPanel() { OpenPanelOn(AbilityIndexSelected); }
    void OpenPanelOn(int abilityIndex);
    void OpenPowerMovePanel() { OpenPanelOn(IndexOfAbilityType(AbilityType::PowerMove)); }
    void OpenPassivePanel() { OpenPanelOn(IndexOfAbilityType(AbilityType::Passive)); }
    void OpenSynergyPanel() { OpenPanelOn(IndexOfAbilityType(AbilityType::Synergy)); }
    void ClosePanel();

    void Inject(IServiceProvider& services) override;

private:
    void SetOpen(bool isOpen);

    Wired<GameObject> _expandedPanel;
    Wired<GameObject> _collapsedPanel;
    Wired<GameObject> _expandedArrow;
    Wired<GameObject> _collapsedArrow;
    Ref<HvSoundController> _soundController;
    bool _isOpen = true;
};

}  // namespace Havrel
