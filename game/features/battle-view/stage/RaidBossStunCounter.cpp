/*
 * Shows a boss's stun progress as a gem icon beside a text of value and requirement, rewritten
 * whenever the value is set.
 */
#include "game/features/battle-view/stage/RaidBossStunCounter.h"

#include <fmt/format.h>

namespace Havrel {

void RaidBossStunCounter::Build(Builder<RaidBossStunCounter>& ui) {
    ui.AsRow().On(Surface::Pill);
    ui->_gemIcon = ui.Icon();
    ui->_counterText = ui.Number();
}

void RaidBossStunCounter::SetupRaidBossStunCounter(std::shared_ptr<const Sprite> gem, int nbOfTilesToStun) {
    _gemIcon->SetSprite(std::move(gem));
    // Has to come before Reset, which prints it: with 5 the label starts at "0/5".
    _nbOfHitsRequiredToStun = nbOfTilesToStun;
    GetGameObject()->SetActive(true);
    Reset();
}

void RaidBossStunCounter::Set(int value) {
    _currentValue = value;
    _counterText->SetText(fmt::format("{}/{}", value, _nbOfHitsRequiredToStun));
}

}  // namespace Havrel
