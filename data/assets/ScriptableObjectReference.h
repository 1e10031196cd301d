#pragma once

#include <memory>

#include "engine/objects/DataObject.h"

namespace Havrel {

/// Holds a data asset itself, where a `ScriptableObjectDataRef` only names one.
struct ScriptableObjectReference {
    std::shared_ptr<const DataObject> Value;
};

}  // namespace Havrel
