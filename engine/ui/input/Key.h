#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

/// The keys that write no character, and what they do together with others. `Back` is a phone's back key, and
/// Escape.
enum class Key {
    Back,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    SelectLeft,
    SelectRight,
    SelectHome,
    SelectEnd,
    SelectAll,
    Copy,
    Cut
};

}  // namespace Ostrel
