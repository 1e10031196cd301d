#pragma once

#include "data/presentation/sounds/Sound.h"
#include "game/features/battle-view/hud/bars/ArmorBar.h"
#include "game/features/battle-view/hud/bars/HealthBar.h"
#include "game/features/battle-view/hud/bars/SpecialBar.h"
#include "game/ui/widgets/status-effects/StatusEffectsContainer.h"

namespace Havrel {

class IBattleCharacterModel;

/// What the panel of an enemy and the portrait of a hero share: bars and status effects. The values that it
/// is given are those of the moment that is being shown.
class CharacterUi : public Component {
public:
    enum class UIStat { Health, Armor, Special, EquipmentHealth };

    /// When it has shown somebody else, its bars glide on from there.
    virtual void Init(IBattleCharacterModel& model, std::shared_ptr<const StatusEffectConfig> config);
    IBattleCharacterModel* Model() const noexcept { return _model; }
    bool HasEquipment() const noexcept { return _equipment != nullptr; }

    /// Null for equipment on a portrait.
    Bar* GetBar(UIStat stat) const noexcept;
    /// The points that the bar is heading for.
    int TargetValue(UIStat stat) const;
    void ChangeResource(UIStat stat, double value);
    void SetBarTargetFilledPercentageForDefeat();
    Vector3 GetChargeBarWorldPosition() const { return _specialBar->GetTransform()->Position(); }
    void InitParticleSystem(int columns) const { _specialBar->SetParticleSystem(columns); }
    void PlaySpecialFull() const { _specialBar->PlayAbilityReady(); }

    StatusEffectsContainer& StatusEffects() const { return *_statusEffectsContainer; }

    virtual Routine PlayRevive() = 0;
    virtual void StopDeathAnimation() = 0;

protected:
    static constexpr std::size_t UsualStatusEffectCount = 4;

    Wired<HealthBar> _healthBar;
    Wired<SpecialBar> _specialBar;
    Wired<ArmorBar> _armorBar;
    Linked<HealthBar> _equipmentHealthBar;
    Wired<StatusEffectsContainer> _statusEffectsContainer;
    /// They take the character's colour.
    std::vector<Linked<Graphic>> _coloredAssets;

private:
    void InitBars(bool glides);
    void ShowBars() const;
    void HideEquipmentBar();
    double MaxOf(UIStat stat) const;

    IBattleCharacterModel* _model = nullptr;
    IBattleCharacterModel* _equipment = nullptr;
};

}  // namespace Havrel
