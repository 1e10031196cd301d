#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"

namespace Ostrel {

/// A call that is bound in a template: of a member function of one of the template's components. In a clone
/// it goes to the clone's component. The function takes the fixed arguments, and after them those of the call
/// if it wants them.
///
///     BoundCall<bool>(&view, &OptionsView::OnSwitched, Option::Music)
template <class... Args>
class BoundCall {
public:
    BoundCall() = default;

    template <std::derived_from<Component> Target, class Function, class... Fixed>
    requires std::is_member_function_pointer_v<Function> BoundCall(Target* target, Function function,
                                                                   Fixed... fixed)
        : _target(target), _invoke([function, fixed...](Component& component, const Args&... args) {
              static_assert(!(std::is_convertible_v<Fixed, Ref<Object>> || ...),
                            "It would stay the template's.");
              auto& object = static_cast<Target&>(component);
              if constexpr (std::invocable<Function, Target&, const Fixed&..., const Args&...>) {
                  (object.*function)(fixed..., args...);
              } else {
                  (object.*function)(fixed...);
              }
          }) {}

    explicit operator bool() const noexcept { return static_cast<bool>(_target); }

    /// Does nothing once the component is gone.
    void operator()(const Args&... args) const {
        if (Component* const target = _target.Get()) _invoke(*target, args...);
    }

private:
    Linked<Component> _target;
    std::function<void(Component&, const Args&...)> _invoke;
};

}  // namespace Ostrel
