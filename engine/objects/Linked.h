#pragma once

#include <utility>

#include "core/life/Ref.h"

namespace Ostrel {

namespace Detail {

/// Calls back with the link once the clone that is being made is complete; never at other times.
void WhenCloned(void* link, void (*follow)(void* link));
/// The counterpart in that clone, or none for what isn't part of the template.
Trackable* CloneOf(const Trackable* original);

}  // namespace Detail

/// What a component of a template refers to within the same template. In a clone it refers to the clone's own
/// object, where a plain `Ref` would go on referring to the template's.
template <class T>
class Linked : public Ref<T> {
public:
    using Ref<T>::Ref;

    Linked() noexcept = default;
    Linked(const Linked& other) : Ref<T>(other) {
        Detail::WhenCloned(this, [](void* link) { static_cast<Linked*>(link)->Follow(); });
    }
    // Without this, lists would copy their elements to grow, and lose what isn't cloned in them.
    Linked(Linked&& other) noexcept : Linked(std::as_const(other)) {}
    Linked& operator=(const Linked&) = default;

private:
    void Follow() {
        const auto* const original = dynamic_cast<const Trackable*>(this->Get());  // T may be an interface
        if (auto* const clone = dynamic_cast<T*>(Detail::CloneOf(original))) *this = Linked(clone);
    }
};

}  // namespace Ostrel
