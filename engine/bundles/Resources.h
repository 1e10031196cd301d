#pragma once

#include <memory>
#include <string_view>

#include "core/routines/AsyncOperation.h"
#include "engine/bundles/Asset.h"

namespace Ostrel {

/// The bundle that is always loaded: the folder "Resources" of what came with the game.
class Resources {
public:
    /// Its name in the `AssetCatalog`.
    static constexpr char BundleName[] = "Resources";

    static Asset Load(std::string_view name);
    template <class T>
    static AssetPtr<T> Load(std::string_view name) {
        return Load(name).As<T>();
    }

    /// Frees, in all bundles, the data that nobody holds any more. It is made anew when it is asked for
    /// again.
    static std::shared_ptr<AsyncOperation> UnloadUnusedAssets();
};

}  // namespace Ostrel
