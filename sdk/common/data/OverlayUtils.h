#pragma once

#include "serialization/loose/LooseValue.h"

/// An overlay has the shape of the data that it changes. In it, "=key" replaces a value whole, "-" lists the
/// keys to delete or cuts off a list, and "+" appends to one. A backslash stands before a key that would read
/// so.
namespace Talvera::OverlayUtils {

/// At each level it tells either the changes or the new value, whichever makes the shorter JSON.
LooseMap ConstructOverlay(const LooseMap& from, const LooseMap& to);

/// An overlay of the wrong shape throws.
LooseMap Apply(LooseMap tree, const LooseMap& overlay);

}  // namespace Talvera::OverlayUtils
