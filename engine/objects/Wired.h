#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/objects/Linked.h"

namespace Ostrel {

class GameObject;

namespace Detail {
/// Has the clone that is being made note a target that its template must hold.
void RequireInTemplate(const Trackable* target, const std::type_info& type);
}  // namespace Detail

/// A link that the template must set.
template <class T>
class Wired : public Linked<T> {
public:
    using Linked<T>::Linked;

    Wired() noexcept = default;
    Wired(const Wired& other) noexcept : Linked<T>(other) {
        Detail::RequireInTemplate(dynamic_cast<const Trackable*>(this->Get()), typeid(T));
    }
    Wired& operator=(const Wired&) = default;
};

/// Tells of each `Wired` in the template that is empty or points outside it, one to a line.
std::vector<std::string> CheckTemplate(const GameObject& original);

}  // namespace Ostrel
