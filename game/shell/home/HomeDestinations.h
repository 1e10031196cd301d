#pragma once

#include <functional>
#include <map>

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/ContextId.h"

namespace Havrel {

/// What opens on top of the current feature context.
enum class HomeScreen { BattlePass, Challenge, ThematicEvent, Quests, Mailbox, PlayerProfile };

/// The ways from the home screen into the features. Both kinds are handed the home context.
class HomeDestinations final : public Trackable {
public:
    using ContextFactory = std::function<Ref<Context>(Context& home)>;
    using ScreenFlow = std::function<Routine(Context& home)>;

    void Add(ContextId id, ContextFactory factory) { _contexts[id] = std::move(factory); }
    void Add(HomeScreen screen, ScreenFlow flow) { _screens[screen] = std::move(flow); }

    // Empty where nothing leads
    ContextFactory Find(ContextId id) const { return _contexts.contains(id) ? _contexts.at(id) : nullptr; }
    ScreenFlow Find(HomeScreen screen) const {
        return _screens.contains(screen) ? _screens.at(screen) : nullptr;
    }

private:
    std::map<ContextId, ContextFactory> _contexts;
    std::map<HomeScreen, ScreenFlow> _screens;
};

}  // namespace Havrel
