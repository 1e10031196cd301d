#pragma once

#include "game/ui/teams/group-bonuses/TeamGroupBonuses.h"
#include "game/ui/widgets/basic/ImageComponent.h"

namespace Havrel {

/// A group's icon, with the number of its members.
class GroupBonusButton final : public Component {
public:
    static void Build(Builder<GroupBonusButton>& ui);

    Event<std::shared_ptr<const GroupBonusData>, int> ClickAction;

    void Initialize(std::shared_ptr<const GroupBonusData> data, int count);

private:
    void OnButtonClicked() { ClickAction(_groupBonus, _count); }

    Wired<ImageComponent> _image;
    Wired<Label> _countText;
    std::shared_ptr<const GroupBonusData> _groupBonus;
    int _count = 0;
};

/// A button for each group of which a team has at least two members.
class GroupBonusesList final : public Component {
public:
    static void Build(Builder<GroupBonusesList>& ui);

    Event<std::shared_ptr<const GroupBonusData>, int> ClickAction;

    void Initialize(const TeamGroupBonuses& groupBonuses);

private:
    void OnButtonClicked(const std::shared_ptr<const GroupBonusData>& bonus, int count) {
        ClickAction(bonus, count);
    }

    NotCloned<std::vector<Ref<GroupBonusButton>>> _buttons;
};

}  // namespace Havrel
