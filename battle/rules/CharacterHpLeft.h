#pragma once

#include <memory>
#include <string>

#include "data/CharacterBattleEndHealthLeft.h"
#include "models/battle/teams/TeamModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// By uid, for the end of a battle between players. Of two with one uid, the first counts.
inline auto GetCharacterHpLeft(const TeamModel& team) {
    OrderedDictionary<std::string, std::shared_ptr<const CharacterBattleEndHealthLeft>> healthLeft;
    for (const IBattleCharacterModel* const member : team.All()) {
        const auto left = std::make_shared<CharacterBattleEndHealthLeft>();
        left->CurrentHealth = member->Health().Current();
        left->MaxHealth = member->Health().Max();
        healthLeft.TryAdd(member->Uid(), left);
    }
    return healthLeft;
}

}  // namespace Havrel
