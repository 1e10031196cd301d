#pragma once

#include "game/shell/home/HomeDestinations.h"

namespace Havrel {

/// Switches between the feature contexts of the home screen, and opens screens on top of them.
class HomeNavigationController final : public Trackable {
public:
    explicit HomeNavigationController(Ref<Context> home) : _home(std::move(home)) {}

    const Ref<Context>& CurrentContext() const noexcept { return _current; }
    bool IsContextActive(ContextId id) const noexcept { return _current && _currentId == id; }
    bool IsLoading() const noexcept { return _isLoading; }

    /// Nothing happens for the active one, or while another loads.
    void SwitchContext(ContextId id);
    Routine StartSwitchContext(ContextId id);
    void GoTo(HomeScreen screen);

    /// For a way that leads nowhere yet.
    void ShowComingSoon() const;

private:
    HomeDestinations::ContextFactory FactoryOf(ContextId id) const;
    void SetLoading(bool isLoading);

    const Ref<Context> _home;
    Ref<Context> _current;
    ContextId _currentId = ContextId::None;
    bool _isLoading = false;
};

}  // namespace Havrel
