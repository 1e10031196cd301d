/*
 * Passes what the rules tell to the registered listeners, in the order in which they were added.
 * Tell hands over a single fact. Open announces a scope and returns a guard whose destruction
 * announces its end, so scopes nest as the blocks of the calling code do.
 */
#pragma once

#include <vector>

#include "battle/rules/listening/IBattleListener.h"

namespace Havrel::Rules {

/// All who listen to a battle. Without any, telling costs nothing.
class BattleListeners {
public:
    /// Ends its scope when it goes.
    class [[nodiscard]] OpenScope {
    public:
        explicit OpenScope(const BattleListeners& listeners) noexcept : _listeners(listeners) {}
        OpenScope(const OpenScope&) = delete;
        OpenScope& operator=(const OpenScope&) = delete;
        ~OpenScope() {
            for (IBattleListener* const listener : _listeners._all)
                listener->End();
        }

    private:
        const BattleListeners& _listeners;
    };

    // Between commands only
    void Add(IBattleListener& listener) { _all.push_back(&listener); }
    // Takes out every entry of this listener, and does nothing if there is none.
    void Remove(IBattleListener& listener) { std::erase(_all, &listener); }

    template <class Fact>
    void Tell(const Fact& fact) const {
        for (IBattleListener* const listener : _all)
            listener->On(fact);
    }

    template <class Scope>
    OpenScope Open(const Scope& scope) const {
        for (IBattleListener* const listener : _all)
            listener->Begin(scope);
        // The guard can't be copied: it is built straight in the caller's variable, so each Begin
        // gets one End.
        return OpenScope(*this);
    }

private:
    std::vector<IBattleListener*> _all;
};

}  // namespace Havrel::Rules
