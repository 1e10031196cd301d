#pragma once

#include <vector>

#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class IDatabaseService;
struct AbilityData;
struct GroupBonusData;

/// What a group bonus gives to so many members.
class GroupBonusDescriptionEntry : public Component {
public:
    static void Build(Builder<GroupBonusDescriptionEntry>& ui);

    void Initialize(int level, const AbilityData& ability, bool isOwned) const;

private:
    Wired<TextComponent> _levelText;
    Wired<TextComponent> _descriptionText;
    Wired<Image> _bonusIcon;
};

/// The tiers of a group bonus, those that the player has the members for lit.
class GroupBonusDescriptionList : public Component {
public:
    static void Build(Builder<GroupBonusDescriptionList>& ui);

    void Show(const GroupBonusData& groupBonus, int nbOwnedCharacters,
              const IDatabaseService& database) const;
    void Hide() const;

private:
    std::vector<Wired<GroupBonusDescriptionEntry>> _groupBonusDescriptionList;
};

}  // namespace Havrel
