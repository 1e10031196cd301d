#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"

namespace Ostrel {

/// A call that is bound in a template: of a member function of one of the template's components, or of an
/// event that it has. In a clone it goes to the clone's component. The function takes the fixed arguments,
/// and after them those of the call if it wants them.
///
///     BoundCall<bool>(&view, &OptionsView::OnSwitched, Option::Music)
template <class... Args>
class BoundCall {
public:
    BoundCall() = default;

    template <std::derived_from<Component> Target, class Member, class... Fixed>
    requires std::is_member_pointer_v<Member> BoundCall(Target* target, Member member, Fixed... fixed)
        : _target(target), _invoke([member, fixed...](Component& component, const Args&... args) {
              static_assert(!(std::is_convertible_v<Fixed, Ref<Object>> || ...),
                            "It would stay the template's.");
              const auto& call = CallOf(static_cast<Target&>(component), member);
              if constexpr (std::invocable<decltype(call), const Fixed&..., const Args&...>) {
                  call(fixed..., args...);
              } else {
                  call(fixed...);
              }
          }) {}

    explicit operator bool() const noexcept { return static_cast<bool>(_target); }

    /// Does nothing once the component is gone.
    void operator()(const Args&... args) const {
        if (Component* const target = _target.Get()) _invoke(*target, args...);
    }

private:
    template <class Target, class Member>
    static decltype(auto) CallOf(Target& object, Member member) {
        if constexpr (std::is_member_function_pointer_v<Member>) {
            return std::bind_front(member, &object);
        } else {
            return (object.*member);
        }
    }

    Linked<Component> _target;
    std::function<void(Component&, const Args&...)> _invoke;
};

}  // namespace Ostrel
