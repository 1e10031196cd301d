#pragma once

namespace Havrel {

class BattleScene;

/// Builds the stage with its camera and board at the top of the active scene. It is yet to be initialised.
BattleScene& CreateBattleScene();

/// Lets bundles make puppets, raid bosses and effects.
void RegisterBattleLooks();

}  // namespace Havrel
