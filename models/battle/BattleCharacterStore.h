#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

/// Makes the characters of a battle and keeps each until the battle is gone. Somebody may refer to them to
/// the very end: a caster that has fallen, the body that somebody has changed out of, parts of a beaten boss.
/// So everything within a battle refers to its characters by plain pointers.
class BattleCharacterStore {
public:
    BattleCharacterStore() = default;
    BattleCharacterStore(const BattleCharacterStore&) = delete;
    BattleCharacterStore& operator=(const BattleCharacterStore&) = delete;

    template <class Character, class... Args>
    Character& Make(Args&&... args) {
        const auto character = std::make_shared<Character>(std::forward<Args>(args)...);
        _characters.push_back(character);
        return *character;
    }

private:
    std::vector<std::shared_ptr<void>> _characters;
};

}  // namespace Havrel
