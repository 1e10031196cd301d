#pragma once

#include "game/ui/teams/group-bonuses/GroupBonusPopupView.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class NavigationManager;

struct GroupBonusPopupInfo {
    GroupBonusPopupView::EntryPoint EntryPoint = GroupBonusPopupView::EntryPoint::CharacterManagement;
    std::shared_ptr<const Havrel::GroupBonusData> GroupBonusData;
    /// All of the group, also those who aren't recruited.
    CharacterList CharactersRecruited;
    CharacterList CharactersInTeam;
    /// With the uid of a member who is tapped. The popup then closes.
    Handler<std::string> CharacterSelected;
};

void ShowGroupBonusPopup(NavigationManager& navigation, GroupBonusPopupInfo info,
                         Ref<IServiceProvider> injector = nullptr);

}  // namespace Havrel
