#pragma once

#include "core/life/Ref.h"

namespace Havrel {

/// A row of a list: its item and, while it is in view, what shows it.
template <class TData, class TEntry>
struct VirtualCanvasData {
    TData Data;
    Ref<TEntry> Entry;
};

}  // namespace Havrel
