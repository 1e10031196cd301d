#pragma once

#include "client-kit/assets/BundledReference.h"
#include "data/live-events/FimbrelBundledReference.h"

namespace Havrel {

/// Loads the asset that a live event names. The promise fails when it names none.
template <class DataRef>
auto GetLoadPromise(const FimbrelBundledReference<DataRef>& reference) {
    return GetBundledReference(reference.Asset).Load();
}

}  // namespace Havrel
