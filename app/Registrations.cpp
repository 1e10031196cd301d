/*
 * Makes known the data types, kit assets and boot scenes first, then palettes, portraits and
 * graphics, then the shell and the features. Client calls it after its frame loop exists and
 * before the start-up begins, since that loads the boot scene and makes its splash from a
 * template. A restart doesn't come back here: the root is built anew, but nothing is registered a
 * second time.
 */
#include "app/Registrations.h"

#include "app/start-up/BootScene.h"
#include "client-kit/packaged/RegisterKitAssets.h"
#include "data/DataTypes.h"
#include "game/features/battle-pass/BattlePassTemplates.h"
#include "game/features/battle-view/hud/BattleViewTemplates.h"
#include "game/features/battle-view/looks/BattleLooks.h"
#include "game/features/campaign/CampaignTemplates.h"
#include "game/features/campaign/map/looks/MapAssets.h"
#include "game/features/characters/CharacterManagementContext.h"
#include "game/features/events/EventsTemplates.h"
#include "game/features/guild/GuildTemplates.h"
#include "game/features/inventory/InventoryTemplates.h"
#include "game/features/locator/LocatorTemplates.h"
#include "game/features/pre-battle/PreBattleTemplates.h"
#include "game/features/profile/ProfileTemplates.h"
#include "game/features/pvp/PvpTemplates.h"
#include "game/features/quests/QuestsTemplates.h"
#include "game/features/rating/RatingTemplates.h"
#include "game/features/reveal/CharacterRevealContext.h"
#include "game/features/roster/RostersContext.h"
#include "game/features/shop/ShopTemplates.h"
#include "game/features/strongholds/StrongholdAssets.h"
#include "game/features/summons/SummonTemplates.h"
#include "game/services/graphics/shaders/ShaderCollectionManager.h"
#include "game/services/graphics/tier/GraphicsManager.h"
#include "game/shell/debug/DebugTemplates.h"
#include "game/shell/home/HomeTemplates.h"
#include "game/shell/tooltips/TooltipAssets.h"
#include "game/shell/tutorial/TutorialTemplates.h"
#include "game/ui/cinematics/CinematicAssets.h"
#include "game/ui/narrative/NarrativeTemplates.h"
#include "game/ui/navigation/NavigationTemplates.h"
#include "game/ui/players/PlayersTemplates.h"
#include "game/ui/teams/TeamsTemplates.h"
#include "game/ui/widgets/characters/RegisterPortraits.h"
#include "game/ui/widgets/theme/Palettes.h"

namespace Havrel {

void RegisterAllModules() {
    RegisterDataTypes();
    RegisterKitAssets();
    // Has to be done before the start-up begins, as the first thing its routine does is load
    // BootScene.
    RegisterBootScenes();

    // Foundations
    RegisterPalettes();
    RegisterPortraits();
    RegisterGraphicsAssets();
    // Static, so it needs no ShaderCollectionManager yet. The instance is made later, with each
    // root, from its row in RootRows.
    ShaderCollectionManager::RegisterAssets();

    // Shell
    RegisterCinematicAssets();
    RegisterTooltipAssets();
    // Two kinds of call are mixed from here on. A Register function is called for its effect,
    // while a Templates function returns a value that RegisterTemplates has to be given. A new set
    // of templates therefore needs a line of its own here.
    RegisterTemplates(NavigationTemplates());
    RegisterTemplates(PlayersTemplates());
    RegisterTemplates(DebugTemplates());
    RegisterTemplates(HomeTemplates());
    RegisterTemplates(TeamsTemplates());
    RegisterTemplates(NarrativeTemplates());
    RegisterTemplates(TutorialTemplates());
    RegisterTemplates(ProfileTemplates());
    RegisterTemplates(RatingTemplates());

    // Features
    RegisterTemplates(GuildTemplates());
    RegisterBattleLooks();
    RegisterTemplates(RevealTemplates());
    RegisterTemplates(RosterTemplates());
    RegisterStrongholdAssets();
    RegisterTemplates(CharacterTemplates());
    RegisterTemplates(BattleViewTemplates());
    RegisterMapAssets();
    RegisterTemplates(CampaignTemplates());
    RegisterTemplates(BattlePassTemplates());
    RegisterTemplates(EventsTemplates());
    RegisterTemplates(QuestsTemplates());
    RegisterTemplates(PreBattleTemplates());
    RegisterTemplates(PvpTemplates());
    RegisterTemplates(ShopTemplates());
    RegisterTemplates(LocatorTemplates());
    RegisterTemplates(SummonTemplates());
    RegisterTemplates(InventoryTemplates());
}

}  // namespace Havrel
