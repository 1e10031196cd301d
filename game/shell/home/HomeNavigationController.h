#pragma once

#include <optional>
#include <vector>

#include "game/shell/home/bars/BottomNavigationBarController.h"
#include "game/shell/home/bars/TopBarController.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"

namespace Havrel {

/// Switches between the feature contexts of the home screen, and opens screens on top of them.
class HomeNavigationController final : public IHomeNavigationController {
public:
    explicit HomeNavigationController(Ref<AHomeContext> home) : _home(std::move(home)) {}

    Ref<Context> CurrentContext() const override { return _current; }
    bool IsContextActive(ContextId id) const override { return _current && _currentId == id; }
    ContextId PreviousContextId() const override { return _previousId; }
    bool IsLoading() const override { return _isLoading; }

    Routine StartSwitchContext(ContextId id) override { return Switch(id, {}); }
    void GoToGacha(std::string focusGachaId) override;

    Routine StartGoTo(ScreenRequest request) override;
    Ref<Context> FindScreen(HomeScreen screen) const override;
    void Leave(HomeScreen screen) override;
    void LeaveAllScreens() override;
    bool HasScreens() const;

    /// The tutorial's step decides, else the wish, else a command that waits; after a wish the command comes
    /// second. It never ends without a context.
    Routine GoToProperContextUponLoading(std::optional<ContextId> wanted);
    /// Shows whom the last battle has brought, until the player has seen them all.
    Routine TryGoToPostBattleCharacterReveal();

private:
    struct OpenScreen {
        HomeScreen Screen;
        Ref<Havrel::Context> Context;
        /// Its own comes last, after those of screens that have been taken out below it.
        std::vector<Handler<>> OnLeave;
        // What the bars showed before it
        TopBarController::Snapshot TopBar;
        BottomNavigationBarController::Snapshot BottomBar;
    };

    Routine Switch(ContextId id, std::string focusId);
    Routine LoadInPlaceOfCurrent(ContextId id, std::string focusId);
    void SetLoading(bool isLoading);
    void OnLivingWorldContextLoaded() const;

    bool MayOpen(HomeScreen screen) const;
    bool IsOnItsWay(HomeScreen screen) const;
    bool MustWait() const;
    std::vector<Handler<>> TakeOut(HomeScreen screen);
    void TakeOutFromBelow(std::vector<OpenScreen>::iterator gone);
    /// Whether it has opened nothing over itself.
    bool IsCurrentAtItsRoot() const;
    void CloseScreensFrom(std::size_t first);
    void ReturnToContext(HomeScreen left);
    Routine ReturnToLivingWorld(HomeScreen left);

    const Ref<AHomeContext> _home;
    Ref<Context> _current;
    ContextId _currentId = ContextId::None;
    ContextId _previousId = ContextId::None;
    std::vector<OpenScreen> _screens;
    bool _isLoading = false;
};

}  // namespace Havrel
