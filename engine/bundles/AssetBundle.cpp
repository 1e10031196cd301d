/*
 * Keeps one entry for each asset, from the bundle's file or from the catalog, and makes the asset
 * when it is first loaded. The entry remembers its line, so data that has been released can be
 * made again on the next request. Open bundles are also listed for their loop, which lets unused
 * data be released across all of them. Scenes share the entries but are only listed, never made
 * here.
 */
#include "engine/bundles/AssetBundle.h"

#include <fmt/core.h>
#include <utility>

#include "engine/bundles/AssetCatalog.h"
#include "engine/log/Debug.h"
#include "engine/loop/LoopLocal.h"
#include "engine/loop/MainThread.h"
#include "support/text/StringUtilities.h"

namespace Ostrel {

namespace {

using StringUtilities::StripExtension;

constexpr std::string_view SceneKind = "scene";

// Weak, so that the list keeps no bundle open.
struct OpenBundles {
    std::vector<std::weak_ptr<AssetBundle>> All;
};

}  // namespace

std::shared_ptr<AssetBundle> AssetBundle::LoadFromFile(std::string name, const std::string& path) {
    try {
        auto lines = ReadBundle(path);
        // A missing file is no failure while the catalog has something for the name; the bundle
        // then starts without lines.
        if (!lines && AssetCatalog::NamesIn(name).empty()) return nullptr;
        return Create(name, std::move(lines).value_or(std::vector<BundleLine>()));
    } catch (const Exception& failure) {
        Debug::LogError(fmt::format("The bundle '{}' can't be read: {}", name, failure.what()));
        return nullptr;
    }
}

std::shared_ptr<AssetBundle> AssetBundle::Create(std::string name, std::vector<BundleLine> lines) {
    // The constructor is private, which rules out make_shared. A shared pointer must own the
    // bundle, because asynchronous loading takes a weak one from it.
    const std::shared_ptr<AssetBundle> bundle(new AssetBundle(std::move(name)));
    for (BundleLine& line : lines)
        bundle->Add(std::move(line));
    // The empty kind marks an entry of the catalog. A name that the file has as well throws in
    // Add.
    for (std::string& registered : AssetCatalog::NamesIn(bundle->_name))
        bundle->Add({std::move(registered), {}, {}});

    auto& open = LoopLocal<OpenBundles>().All;
    std::erase_if(open, [](const auto& other) { return other.expired(); });
    open.push_back(bundle);
    return bundle;
}

void AssetBundle::ReleaseUnused() {
    // What is released may have been the last holder of another asset.
    for (bool hasReleased = true; std::exchange(hasReleased, false);) {
        // If A holds B but B is visited first, B only becomes free in the next round. Each further
        // round follows an emptied entry, so the loop ends. The list is copied, so it may change
        // while assets are freed.
        for (const auto& open : std::vector(LoopLocal<OpenBundles>().All)) {
            if (const auto bundle = open.lock()) hasReleased |= bundle->ReleaseOwnUnused();
        }
    }
}

std::vector<std::string> AssetBundle::AssetNames() const {
    std::vector<std::string> names;
    for (const auto& [name, entry] : _entries) {
        if (entry->Line.Kind != SceneKind) names.push_back(entry->Line.Name);
    }
    return names;
}

std::vector<std::string> AssetBundle::ScenePaths() const {
    std::vector<std::string> paths;
    for (const auto& [name, entry] : _entries) {
        if (entry->Line.Kind == SceneKind) paths.push_back(entry->Line.Name);
    }
    return paths;
}

Asset AssetBundle::LoadAsset(std::string_view name) {
    // The entry is shared, so it outlives a change of the entries while its recipe runs.
    const auto entry = Find(name);
    if (!entry || entry->Line.Kind == SceneKind) return nullptr;
    if (entry->Made) return entry->Made;
    // Without this mark, a recipe that loads its own asset would recurse without end. The inner
    // request gets nothing.
    if (std::exchange(entry->IsBeingMade, true)) return nullptr;  // its own recipe asks for it
    try {
        entry->Made = Make(entry->Line);
    } catch (const std::exception& failure) {
        Debug::LogError(
            fmt::format("The asset '{}' of the bundle '{}' can't be made: {}", name, _name, failure.what()));
    }
    // A failed recipe gets here too, so a later request tries it again.
    entry->IsBeingMade = false;
    return entry->Made;
}

std::shared_ptr<AssetRequest> AssetBundle::LoadAssetAsync(std::string name) {
    const auto request = std::make_shared<AssetRequest>();
    // The task holds the request but not the bundle. If the bundle is gone by then, the request
    // still completes, with nothing in it.
    MainThread().Post([request, bundle = weak_from_this(), name = std::move(name)] {
        if (const auto open = bundle.lock()) request->_result = open->LoadAsset(name);
        request->Complete();
    });
    return request;
}

void AssetBundle::Unload(bool destroyLoadedAssets) {
    // Set first, so that Find can't bring entries back from the catalog. The entries move into a
    // local, and code that runs during the destruction finds the bundle already empty.
    _isUnloaded = true;
    const auto entries = std::exchange(_entries, {});
    if (!destroyLoadedAssets) return;
    for (const auto& [name, entry] : entries)
        DestroyImmediate(const_cast<Object*>(entry->Made.Get()));  // constant only to those it was lent to
}

void AssetBundle::Add(BundleLine line) {
    // Extensions don't tell assets apart: door.png and door.wav would both be door, and the second
    // throws.
    std::string key(StripExtension(line.Name));
    if (_entries.Find(key)) throw FormatException(fmt::format("There are two assets named '{}'.", key));
    _entries.Add(std::move(key), std::make_shared<Entry>(Entry{std::move(line)}));
}

std::shared_ptr<AssetBundle::Entry> AssetBundle::Find(std::string_view name) {
    // The name goes first as it was given, since a key may itself contain a dot.
    for (const std::string_view key : {name, StripExtension(name)}) {
        if (const auto* const entry = _entries.Find(key)) return *entry;
    }
    if (_isUnloaded || !AssetCatalog::Find(_name, name)) return nullptr;
    // This can't clash, as neither form of the name was found above. The search that follows then
    // meets the new key and ends.
    Add({std::string(name), {}, {}});  // it came into the catalog after the bundle was loaded
    return Find(name);
}

Asset AssetBundle::Make(const BundleLine& line) {
    // The catalog is asked with the full name, extension included, just as it was registered.
    const AssetMaker make =
        line.Kind.empty() ? AssetCatalog::Find(_name, line.Name) : AssetCatalog::FindKind(line.Kind);
    if (!make) throw FormatException(fmt::format("There is no kind '{}'.", line.Kind));
    const std::string_view name = StripExtension(line.Name);
    Asset made = make(AssetRecipe(*this, name, line.Recipe));
    // A name that the recipe has given itself is kept.
    if (made && made.Get()->Name().empty()) const_cast<Object*>(made.Get())->SetName(std::string(name));
    return made;
}

bool AssetBundle::ReleaseOwnUnused() {
    bool hasReleased = false;
    for (const auto& [name, entry] : _entries) {
        // A count of 1 means that only this entry holds the data. Templates and assets not yet
        // made have a count of 0, and are passed over.
        if (entry->Made._data.use_count() != 1) continue;
        entry->Made = nullptr;
        hasReleased = true;
    }
    return hasReleased;
}

}  // namespace Ostrel
