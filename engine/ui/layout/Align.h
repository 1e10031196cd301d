#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

/// Where an element goes when there is more room than it wants. The start is left, or at the top.
enum class Align { Start, Center, End, Stretch };

/// The share of the spare room that lies before the element. What can't be stretched is centred.
constexpr float ShareBefore(Align align) noexcept {
    return align == Align::Start ? 0 : align == Align::End ? 1 : 0.5f;
}

}  // namespace Ostrel
