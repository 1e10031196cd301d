#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/bundles/AssetRecipe.h"

namespace Ostrel {

using AssetMaker = std::function<Asset(const AssetRecipe& recipe)>;

/// The functions that make assets. Modules add theirs at start-up; adding one again replaces it.
class AssetCatalog {
public:
    /// Makes the assets whose lines in a bundle's file name this kind.
    static void AddKind(std::string_view kind, AssetMaker make);

    /// An asset that is all code, such as a view's template. It needs no line, nor its bundle a file.
    static void Add(std::string_view bundle, std::string_view name, AssetMaker make);

    /// Empty when there is none.
    static AssetMaker FindKind(std::string_view kind);
    static AssetMaker Find(std::string_view bundle, std::string_view name);
    static std::vector<std::string> NamesIn(std::string_view bundle);
    /// The first to which an asset of that name has been added.
    static std::optional<std::string> FindBundleOf(std::string_view name);
};

}  // namespace Ostrel
