/*
 * Translates the view in front into the value that tutorial steps use for it, by trying one view
 * class after another. A view that matches none of them gives None, which callers have to expect.
 */
#include "game/shell/tutorial/GetCurrentViewAsEnum.h"

#include "game/features/battle-view/hud/BattleView.h"
#include "game/features/campaign/overlay/LivingWorldView.h"
#include "game/features/characters/CharacterManagementView.h"
#include "game/features/guild/screen/GuildView.h"
#include "game/features/pre-battle/missions/PreBattleView.h"
#include "game/features/quests/QuestsView.h"
#include "game/features/roster/RostersView.h"
#include "game/features/summons/banners/GachaView.h"
#include "game/features/summons/summary/GachaSummaryView.h"
#include "game/shell/home/hub/MainHubView.h"

namespace Havrel {

TutorialViewEnum GetCurrentViewAsEnum(const Ref<NavigationView>& view) {
    // The first cast that succeeds decides. Should one listed view class ever derive from another,
    // the derived one has to be tested before its base, or it would be reported as the base.
    if (view.As<BattleView>()) return TutorialViewEnum::BattleView;
    if (view.As<PreBattleView>()) return TutorialViewEnum::PrebattleView;
    if (view.As<RostersView>()) return TutorialViewEnum::RosterView;
    if (view.As<CharacterManagementView>()) return TutorialViewEnum::CharacterManagementView;
    if (view.As<LivingWorldView>()) return TutorialViewEnum::LivingWorldView;
    if (view.As<GuildView>()) return TutorialViewEnum::GuildScreen;
    if (view.As<QuestsView>()) return TutorialViewEnum::QuestsView;
    if (view.As<GachaView>()) return TutorialViewEnum::GachaView;
    if (view.As<GachaSummaryView>()) return TutorialViewEnum::GachaOpenView;
    if (view.As<MainHubView>()) return TutorialViewEnum::MainHubView;
    return TutorialViewEnum::None;
}

}  // namespace Havrel
