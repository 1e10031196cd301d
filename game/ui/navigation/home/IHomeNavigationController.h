#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

/// The ways between the features of the home screen. There is one feature context at a time, and a stack of
/// screens on top of it, each of which is a context too. What begins with `Start` is for a caller that waits.
class IHomeNavigationController : public Trackable {
public:
    /// Empty until the first switch.
    virtual Ref<Context> CurrentContext() const = 0;
    virtual bool IsContextActive(ContextId id) const = 0;
    /// From which the player has come to the current one.
    virtual ContextId PreviousContextId() const = 0;
    /// Whether a feature context is loading.
    virtual bool IsLoading() const = 0;

    /// Closes all screens and the present context. For the active one it only closes the screens, and
    /// while another loads it waits.
    virtual Routine StartSwitchContext(ContextId id) = 0;
    void SwitchContext(ContextId id);
    /// The active one runs the pending commands instead.
    virtual void SwitchContextOrExecute(ContextId id) = 0;
    virtual void GoToGacha(std::string focusGachaId) = 0;

    /// Nothing happens for one that is open.
    virtual Routine StartGoTo(ScreenRequest request) = 0;
    void GoTo(ScreenRequest request);
    void GoTo(HomeScreen screen) { GoTo(ScreenRequest{screen}); }
    /// Empty unless it is open.
    virtual Ref<Context> FindScreen(HomeScreen screen) const = 0;
    /// Disposes its context and those above it, puts both bars back as it found them, and tells the hub or
    /// the map that the player is back. A screen may call this for itself.
    virtual void Leave(HomeScreen screen) = 0;

    void GoToQuests(QuestType tab) { GoTo({.Screen = HomeScreen::Quests, .QuestTab = tab}); }
    void GoToCharacterManagement(std::string characterUid) {
        GoTo({.Screen = HomeScreen::CharacterManagement, .Characters = {std::move(characterUid)}});
    }
    void GoToCharacterReveal(std::vector<std::string> characters, Handler<> onLeave = {}) {
        GoTo({.Screen = HomeScreen::CharacterReveal,
              .Characters = std::move(characters),
              .OnLeave = std::move(onLeave)});
    }
    /// In place of a lookup that is open.
    void OpenLocator(LocatorQuery query, Handler<> onLeave = {}) {
        Leave(HomeScreen::Locator);
        GoTo({.Screen = HomeScreen::Locator, .Locator = std::move(query), .OnLeave = std::move(onLeave)});
    }
};

}  // namespace Havrel
