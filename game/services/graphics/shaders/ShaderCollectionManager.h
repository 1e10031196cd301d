#pragma once

#include <memory>
#include <string>

#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "engine/rendering/ShaderVariantCollection.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// Makes the shaders of a scene ready behind its loading screen.
class ShaderCollectionManager final : public Trackable {
public:
    /// Adds the collections "Ostrel", "Home" and "Battle" to their bundle.
    static void RegisterAssets();

    /// Fails when there is no such collection.
    Routine LoadCollection(std::string collectionName);

private:
    OrderedDictionary<std::string, std::shared_ptr<const ShaderVariantCollection>> _collections;
};

}  // namespace Havrel
