#pragma once

#include "battle/rules/listening/BattleFact.h"
#include "battle/rules/listening/BattleScope.h"

namespace Havrel {

/// The one outlet of the rules. It is called in the middle of a command, when the models show that very
/// moment. A battle comes out the same whoever listens: a listener only reads, and gives no command.
class IBattleListener {
public:
    virtual ~IBattleListener() = default;

    virtual void On(const BattleFact& fact) = 0;
    virtual void Begin(const BattleScope&) {}
    /// Of the scope that began last.
    virtual void End() {}
};

}  // namespace Havrel
