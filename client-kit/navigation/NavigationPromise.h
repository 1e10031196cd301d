#pragma once

#include <memory>

#include "client-kit/navigation/NavigationView.h"
#include "runtime-kit/hook/EnumeratorPromise.h"

namespace Brannoc {

/// One operation of the navigation. A view that its routine yields fulfils it, and so does the routine's end.
class NavigationPromise final : public EnumeratorPromise<Ref<NavigationView>> {
public:
    explicit NavigationPromise(Routine routine) : EnumeratorPromise(std::move(routine), true) {}

    /// Takes one step, as `Process` does. A failure of the routine is logged, and fails only this promise.
    bool Step() noexcept;
};

/// An operation that ends with a view of that class.
template <class TView>
struct ViewPromise : std::shared_ptr<NavigationPromise> {
    /// Empty unless it is fulfilled.
    Ref<TView> View() const { return get()->Payload().template As<TView>(); }
};

}  // namespace Brannoc
