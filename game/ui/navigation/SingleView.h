#pragma once

#include <memory>
#include <utility>

#include "client-kit/navigation/ViewType.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/loop/Coroutine.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/NavigationManager.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

/// Opens one class of view for its owner, and only once at a time.
template <class TView>
class SingleView final : public Trackable {
public:
    /// The message is that of the failure when the view doesn't come.
    SingleView(Ref<Context> context, const char* failure)
        : _context(std::move(context)),
          _navigation(_context->GetBinding<NavigationManager>()),
          _failure(failure) {}

    /// Empty until it is there.
    const Ref<TView>& View() const noexcept { return _view; }
    /// Also while it is on its way.
    bool IsOpen() const noexcept { return _isOpen; }

    /// Does nothing while it is open.
    void Open(Handler<> onOpened) {
        if (std::exchange(_isOpen, true)) return;
        _opening = RuntimeHook::StartCoroutine(OpenInTurn(std::move(onOpened)));
    }

    /// The same for a caller that waits.
    Routine Load(Handler<> onOpened = {}) {
        _isOpen = true;
        const auto opening = _navigation->GoToView<TView>(_context);
        while (!opening->IsDone())
            co_yield opening->Progress();
        if (!_context) co_return;
        _view = opening.View();
        _isOpen = static_cast<bool>(_view);
        if (!_view) throw ContextException(_failure);
        onOpened();
    }

    /// With all views above it.
    void Close() {
        RuntimeHook::StopCoroutine(_opening);
        _view = nullptr;
        if (std::exchange(_isOpen, false) && _navigation)
            _navigation->RemoveViewIfLoaded(ViewType::Of<TView>());
    }

private:
    Routine OpenInTurn(Handler<> onOpened) {
        while (_navigation->Opener)
            co_yield NextFrame;
        const AfterLoad turn = _navigation->TakeTurn(*this);
        co_yield Load({this, [this, onOpened] { ShowUnlessCovered(onOpened); }});
    }

    /// While it was on its way, the player may have gone to a screen that hides it. He doesn't expect it any
    /// more. One that can't be filled, as when the design lacks what it is to show, is closed again.
    void ShowUnlessCovered(const Handler<>& onOpened) try {
        if (_view->IsActive()) return onOpened();
        _view = nullptr;
        _isOpen = false;
        _navigation->DiscardView<TView>();
    } catch (...) {
        Close();
        throw;
    }

    const Ref<Context> _context;
    const Ref<NavigationManager> _navigation;
    const char* const _failure;
    Ref<TView> _view;
    std::shared_ptr<Coroutine> _opening;
    bool _isOpen = false;
};

}  // namespace Havrel
