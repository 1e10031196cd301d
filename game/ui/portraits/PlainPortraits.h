#pragma once

#include "game/ui/portraits/CharacterPortrait.h"

namespace Havrel {

// The cards that differ only in their size and their parts.

using CharacterPortraitBattle = CharacterPortrait;

/// With its name.
class CharacterPortraitCampaignBoss : public CharacterPortrait {
public:
    static void Build(Builder<CharacterPortraitCampaignBoss>& ui);
};

/// With name, level, power and stars: somebody who needs an item.
class CharacterPortraitGear : public CharacterPortrait {
public:
    static void Build(Builder<CharacterPortraitGear>& ui);

    void Initialize(Character model);
};

class PortraitSmall : public CharacterPortrait {
public:
    static void Build(Builder<PortraitSmall>& ui);
};

/// Stands for several of a kind.
class PortraitSmallWithLevel : public CharacterPortrait {
public:
    static void Build(Builder<PortraitSmallWithLevel>& ui);

    void Initialize(Character model, int level, int count);
    void SetLevel(int level) const { _levelText->SetText(level); }
    void SetCount(int count) const;

private:
    Wired<TextComponent> _countLabel;
};

using CharacterPortraitSmall = PortraitSmallWithLevel;

/// With a role; name, power, stars and frame are left to the screen.
class CharacterPortraitPrebattleEnemy : public CharacterPortrait {
public:
    static void Build(Builder<CharacterPortraitPrebattleEnemy>& ui);

    void Initialize(Character model, bool displayPowerScore, bool displayStars, bool displayFrame,
                    bool displayName);
    void ShowStarPower() const { _stars->Show(); }

    TextComponent& CharacterName() const { return *_characterName; }
    TextComponent& PowerText() const { return *_powerText; }
    StarTierComponent& Stars() const { return *_stars; }
};

/// A member of a group, ticked when it is in the team.
class CharacterPortraitGroupBonus : public CharacterPortrait {
public:
    static void Build(Builder<CharacterPortraitGroupBonus>& ui);

    /// Nothing happens without a character.
    void Initialize(Character model, bool inTeam);
    void PlayAnim(std::shared_ptr<const AnimationClip> clip) const;

private:
    Wired<GameObject> _checkmarkImage;
    Wired<ClipPlayer> _animationComponent;
};

/// A member of a group, with the shards that the player holds of it.
class GroupBonusCharacterPortrait : public CharacterPortrait {
public:
    static void Build(Builder<GroupBonusCharacterPortrait>& ui);

    void Initialize(Character model);

private:
    Wired<TextComponent> _shardNumber;
};

}  // namespace Havrel
