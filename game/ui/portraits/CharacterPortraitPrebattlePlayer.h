#pragma once

#include "game/ui/portraits/CharacterPortrait.h"
#include "game/ui/widgets/basic/ImageComponent.h"

namespace Havrel {

/// A slot of a team, or a character who could fill one.
class CharacterPortraitPrebattlePlayer : public CharacterPortrait {
public:
    static void Build(Builder<CharacterPortraitPrebattlePlayer>& ui);

    /// With the count that the icon shows. It outlasts a reset.
    Event<Character, int> BonusIconPressedAction;

    /// Nothing happens without a character.
    void Initialize(Character model, bool selected, bool showGroupBonus);
    void ShowAsEmptySlot(bool isEditable);
    void ShowAsGuest() const { Activate(_guestTag); }

    /// The synergies that the character has in its team.
    void UpdateGroupBonuses(int amount);
    /// The same icon without a count.
    void ShowBonusIcon(bool active);
    /// Lights the icon of its group, or dims it.
    void UpdateGroupBonus(bool activateGroup) const;

    void PlayEquipAnimation() const { _animationComponent->Play("Equip"); }
    void PlayUnequipAnimation() const { _animationComponent->Play("Unequip"); }

    void OnBonusIconPressed();

protected:
    void ResetState() override;

private:
    Wired<GameObject> _bonusImage;
    Wired<TextComponent> _bonusCountTM;
    Wired<GameObject> _unequippedImage;
    Wired<GameObject> _plusImage;
    Wired<GameObject> _selectedImage;
    Wired<GameObject> _guestTag;
    Wired<GameObject> _groupBonusBackground;
    Wired<ImageComponent> _groupBonusImage;
    Wired<ClipPlayer> _animationComponent;
    Wired<ClipPlayer> _groupAnimationComponent;
    int _bonusCount = 0;
    bool _showGroupBonus = false;
};

enum class DefensePortraitState { Normal = 1, Locked, Defeated, Cooldown, InUse };

/// The same, with the reason why the character can't defend a stronghold.
class CharacterPortraitPvpDefenseStronghold : public CharacterPortraitPrebattlePlayer {
public:
    static void Build(Builder<CharacterPortraitPvpDefenseStronghold>& ui);

    void ChangePortraitState(DefensePortraitState state) const;

private:
    Wired<Animator> _animator;
};

}  // namespace Havrel
