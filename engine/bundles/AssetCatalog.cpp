/*
 * Stores the functions that make assets in two tables, one by kind for the lines of files, and one
 * by bundle and name for assets made in code. Each frame loop has its own catalog, so what is
 * added in one isn't found from another. Bundles read it when they are created and again for names
 * they don't know.
 */
#include "engine/bundles/AssetCatalog.h"

#include "engine/bundles/BuiltInKinds.h"
#include "engine/loop/LoopLocal.h"
#include "support/collections/OrderedDictionary.h"

namespace Ostrel {

namespace {

using Makers = OrderedDictionary<std::string, AssetMaker>;

struct Catalog {
    // Built-in kinds go in on construction, so a later AddKind of the same name replaces them.
    Catalog() {
        for (const auto& [kind, make] : BuiltInKinds())
            Kinds.Set(kind, make);
    }

    Makers Kinds;
    OrderedDictionary<std::string, Makers> Bundles;
};

}  // namespace

void AssetCatalog::AddKind(std::string_view kind, AssetMaker make) {
    LoopLocal<Catalog>().Kinds.Set(kind, std::move(make));
}

void AssetCatalog::Add(std::string_view bundle, std::string_view name, AssetMaker make) {
    // The first asset of a bundle also creates its table.
    LoopLocal<Catalog>().Bundles.GetOrAdd(bundle).Set(name, std::move(make));
}

AssetMaker AssetCatalog::FindKind(std::string_view kind) {
    const AssetMaker* const make = LoopLocal<Catalog>().Kinds.Find(kind);
    // Returned as a copy, so a maker that is replaced while it runs stays intact for its caller.
    return make ? *make : nullptr;
}

AssetMaker AssetCatalog::Find(std::string_view bundle, std::string_view name) {
    const Makers* const makers = LoopLocal<Catalog>().Bundles.Find(bundle);
    // Names must match exactly, as nothing strips an extension here.
    const AssetMaker* const make = makers ? makers->Find(name) : nullptr;
    return make ? *make : nullptr;
}

std::vector<std::string> AssetCatalog::NamesIn(std::string_view bundle) {
    std::vector<std::string> names;
    if (const Makers* const makers = LoopLocal<Catalog>().Bundles.Find(bundle)) {
        for (const auto& [name, make] : *makers)
            names.push_back(name);
    }
    return names;
}

std::optional<std::string> AssetCatalog::FindBundleOf(std::string_view name) {
    for (const auto& [bundle, makers] : LoopLocal<Catalog>().Bundles) {
        if (makers.Find(name)) return bundle;
    }
    return std::nullopt;
}

}  // namespace Ostrel
