#pragma once

#include <memory>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "game/ui/navigation/notices/IGameNotice.h"

namespace Brannoc {
class NavigationPromise;
}

namespace Havrel {

class NavigationManager;
class TutorialModel;

/// Shows the notices one after the other, by their priority. It belongs to the root, so that what is
/// registered outlasts a battle; they show only while there is a home.
class GameNoticeManager final : public Trackable {
public:
    GameNoticeManager(Ref<NavigationManager> navigation, Ref<TutorialModel> tutorial)
        : _navigation(std::move(navigation)), _tutorial(std::move(tutorial)) {}

    /// After each change of the registry, and when a notice has begun.
    Event<> OnNoticesUpdated;

    /// The home comes, or goes with an empty `Ref`. A notice that was open is no longer waited for.
    void SetHome(Ref<AHomeContext> home);

    /// In place of the one of its type, unless that is open.
    void Register(std::shared_ptr<IGameNotice> notice, bool immediately = false);
    void Unregister(GameNoticeType type);
    bool ContainsNotice(GameNoticeType type) const { return Find(type) != nullptr; }

    /// Begins the first notice that may show there, unless one is open.
    void RaisePopupAtLocation(GameNoticeLocation location);
    /// The town or the map is on top again. Those who wait for that get their turn a frame later.
    void OnUncovered();
    /// A notice's popup has closed. The next one follows a frame later, unless the player is led away.
    void PopupExecutionComplete(GameNoticeType type, bool remove, bool isRedirect = false);
    void CancelPopup() noexcept { _current = _forced = nullptr; }
    /// For the open notice, whose popup would never complete it then.
    void CancelIfFails(Brannoc::NavigationPromise& popupShown);
    /// Beside the queue, wherever the player is.
    void ForceExecute(GameNoticeType type);

    /// The hub and the map have to be in sight.
    bool IsLocationValid(GameNoticeLocation location) const;
    bool IsOpen() const noexcept { return _current != nullptr; }
    bool IsOpen(GameNoticeType type) const { return _current && _current->NoticeType() == type; }
    /// Where the next notice follows the open one, and where the last raise came from.
    GameNoticeLocation CurrentLocation() const noexcept { return _currentLocation; }
    GameNoticeLocation RaiseLocation() const noexcept { return _raiseLocation; }

private:
    std::shared_ptr<IGameNotice> Find(GameNoticeType type) const;
    bool MayShow(IGameNotice& notice, GameNoticeLocation location);
    void RaiseNext();

    const Ref<NavigationManager> _navigation;
    const Ref<TutorialModel> _tutorial;
    Ref<AHomeContext> _home;
    std::vector<std::shared_ptr<IGameNotice>> _notices;
    std::shared_ptr<IGameNotice> _current;
    std::shared_ptr<IGameNotice> _forced;
    GameNoticeLocation _currentLocation = GameNoticeLocation::None;
    GameNoticeLocation _raiseLocation = GameNoticeLocation::None;
};

}  // namespace Havrel
