#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// The part of the game in which something happens. Reports and requests have the names.
enum class ClientContext {
    None,
    Login,
    Player,
    CharacterEvent,
    MilestonesEvent,
    ChallengeEvent,
    Quests,
    Inventory,
    Roster,
    LevelUp,
    AutoWin,
    PreBattle,
    PvPBattle,
    PvPCasual,
    Battle,
    BattlePass,
    Raid,
    Shop,
    Guild,
    LivingWorld,
    Locator,
    Bootstrap,
    Social,
    Settings,
    Narration,
    TopBar,
    Debug,
    Gacha
};

}  // namespace Havrel
