/*
 * Opens the registered notices one at a time, by priority and by the place where the player is.
 * `RaisePopupAtLocation` picks the first that may show and keeps it as `_current`, which holds
 * back all others. The notice reports its end through `PopupExecutionComplete`, which frees the
 * slot and raises the next a frame later. `ForceExecute` goes past this queue and keeps its notice
 * in `_forced`. Without a home nothing is opened.
 */
#include "game/ui/navigation/notices/GameNoticeManager.h"

#include <algorithm>

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void GameNoticeManager::SetHome(Ref<AHomeContext> home) {
    _home = std::move(home);
    _currentLocation = _raiseLocation = GameNoticeLocation::None;
    CancelPopup();
}

std::shared_ptr<IGameNotice> GameNoticeManager::Find(GameNoticeType type) const {
    const auto found = std::ranges::find(_notices, type, &IGameNotice::NoticeType);
    return found == _notices.end() ? nullptr : *found;
}

void GameNoticeManager::Register(std::shared_ptr<IGameNotice> notice, bool immediately) {
    // An open notice is not replaced by a new one of its type.
    if (IsOpen(notice->NoticeType())) return;
    const auto place = std::ranges::find(_notices, notice->NoticeType(), &IGameNotice::NoticeType);
    (place == _notices.end() ? _notices.emplace_back() : *place) = std::move(notice);
    // The lowest number comes first. Equal ones keep their order, so priorities 3, 1, 3 become 1,
    // 3, 3 with the earlier 3 still ahead.
    std::ranges::stable_sort(_notices, {}, &IGameNotice::Priority);
    OnNoticesUpdated();
    if (immediately && !_current) RaisePopupAtLocation(GameNoticeLocation::Immediate);
}

void GameNoticeManager::Unregister(GameNoticeType type) {
    std::erase_if(_notices, [&](const auto& notice) { return notice->NoticeType() == type; });
    OnNoticesUpdated();
}

void GameNoticeManager::RaisePopupAtLocation(GameNoticeLocation location) {
    _raiseLocation = location;
    // Whoever waits for that place comes when the open one has closed.
    if (_current && location != GameNoticeLocation::Immediate) _currentLocation = location;
    if (_current || !_home) return;
    // A copy: notices register others, and complete themselves.
    for (const auto& notice : std::vector(_notices)) {
        if (!MayShow(*notice, location)) continue;
        // Set before `ExecutePopup`, in which the notice may already complete itself. Set
        // afterwards, it would stay current for good and block the others.
        _current = notice;
        _currentLocation = location;
        notice->ExecutePopup(*_home, *this);
        return OnNoticesUpdated();
    }
}

// A notice marked `Immediate` may show at any place that is raised, the others only at their own.
// Needs a home, which it dereferences.
bool GameNoticeManager::MayShow(IGameNotice& notice, GameNoticeLocation location) {
    return (HasAll(notice.Location(), location) ||
            HasAll(notice.Location(), GameNoticeLocation::Immediate)) &&
           (notice.ShowDuringFtue() || !_tutorial->IsInTutorial()) && notice.ShouldShow(*_home, *this) &&
           IsLocationValid(location);
}

bool GameNoticeManager::IsLocationValid(GameNoticeLocation location) const {
    // Only the living world and the main hub have to be on screen; other places always pass.
    if (location == GameNoticeLocation::LivingWorld) return _navigation->IsShown(Landmark::LivingWorld);
    return location != GameNoticeLocation::MainHub || _navigation->IsShown(Landmark::MainHub);
}

void GameNoticeManager::OnUncovered() {
    RuntimeHook::ExecuteNextFrame({this, [this] { RaisePopupAtLocation(GameNoticeLocation::Immediate); }});
}

void GameNoticeManager::PopupExecutionComplete(GameNoticeType type, bool remove, bool isRedirect) {
    if (remove) Unregister(type);
    if (IsOpen(type)) {
        _current = nullptr;
        // Waits a frame, so that the completing notice can return first. After a redirect nothing
        // follows by itself.
        if (!isRedirect) RuntimeHook::ExecuteNextFrame(Bind<&GameNoticeManager::RaiseNext>(this));
    } else if (_forced && _forced->NoticeType() == type) {
        // A forced notice never held the queue, so its end raises nothing.
        _forced = nullptr;
    }
}

void GameNoticeManager::CancelIfFails(NavigationPromise& popupShown) {
    // Compares notices, so that a late failure does not cancel another one that has become current
    // since. The weak pointer keeps the callback from prolonging the notice's life.
    const auto cancel = [this, notice = std::weak_ptr(_current)](const auto&...) {
        if (_current == notice.lock()) CancelPopup();
    };
    popupShown.AddFailed({this, cancel})->AddCancelled({this, cancel});
}

void GameNoticeManager::RaiseNext() {
    // The player may have gone elsewhere in the frame between.
    if (IsLocationValid(_currentLocation)) RaisePopupAtLocation(_currentLocation);
}

void GameNoticeManager::ForceExecute(GameNoticeType type) {
    const auto notice = Find(type);
    // Place, tutorial and an open notice of another type are not considered here, unlike in
    // `RaisePopupAtLocation`.
    if (!notice || !_home || IsOpen(type) || !notice->ShouldShow(*_home, *this)) return;
    _forced = notice;
    notice->ExecutePopup(*_home, *this);
}

}  // namespace Havrel
