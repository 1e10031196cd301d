#pragma once

#include "data/QuestType.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/home/ContextId.h"

namespace Havrel {

enum class HomeScreen;
struct LocatorQuery;
struct ScreenRequest;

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

    /// Closes all screens and the present context. For the active one it closes what lies above it, and runs
    /// the commands that wait for it. While another loads it waits.
    virtual Routine StartSwitchContext(ContextId id) = 0;
    void SwitchContext(ContextId id);
    virtual void GoToGacha(std::string focusGachaId) = 0;

    /// It comes on top. One of its kind that lies below is taken out; those between stay, and lead back. An
    /// older team screen goes with all that lies above it.
    virtual Routine StartGoTo(ScreenRequest request) = 0;
    void GoTo(ScreenRequest request);
    void GoTo(HomeScreen screen);
    /// Empty unless it is open.
    virtual Ref<Context> FindScreen(HomeScreen screen) const = 0;
    /// Disposes its context and those above it, puts both bars back as it found them, and tells the hub or
    /// the map that the player is back. A screen may call this for itself.
    virtual void Leave(HomeScreen screen) = 0;
    /// Down to the feature context.
    virtual void LeaveAllScreens() = 0;

    void GoToQuests(QuestType tab);
    void GoToCharacterManagement(std::string characterUid);
    void GoToCharacterReveal(std::vector<std::string> characters, Handler<> onLeave = {});
    void OpenLocator(LocatorQuery query, Handler<> onLeave = {});
};

}  // namespace Havrel
