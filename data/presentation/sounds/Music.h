#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Every music track. Screens store the numbers, some of which are also numbers of a `Sound`.
enum class Music {
    Unchanged = 0,  // goes on with what is playing
    None = 1,       // stops it; as an intro, there is none

    NormalBattleBackgroundIntro = 221,
    NormalBattleBackgroundLoop,
    BossBattleBackgroundIntro,
    BossBattleBackgroundLoop,

    NarrativeBackground = 379,
    PreBattleBackground,

    MenuBackgroundMusicLayer1 = 1000,
    MenuBackgroundMusicLayer2,
    MenuBackgroundMusicLayer3,
};

}  // namespace Havrel
