#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/routines/AsyncOperation.h"
#include "engine/bundles/Asset.h"
#include "engine/bundles/BundleFile.h"
#include "support/collections/OrderedDictionary.h"

namespace Ostrel {

/// An asset that is made later in the frame, or in the next.
class AssetRequest final : public AsyncOperation {
public:
    /// Nothing before it is done, and when there is no such asset.
    const Asset& Result() const noexcept { return _result; }

private:
    friend class AssetBundle;

    Asset _result;
};

/// A named set of assets: those of its file, and those that the `AssetCatalog` has for its name. Each is made
/// when it is first asked for.
class AssetBundle final : public Trackable, public std::enable_shared_from_this<AssetBundle> {
public:
    /// None when there is neither such a file or folder nor anything in the catalog. Also none, and logged,
    /// when it can't be read.
    static std::shared_ptr<AssetBundle> LoadFromFile(std::string name, const std::string& path);
    /// A name that occurs twice is a `FormatException`.
    static std::shared_ptr<AssetBundle> Create(std::string name, std::vector<BundleLine> lines);

    /// Lets every bundle go of the data that nobody else holds. Templates stay.
    static void ReleaseUnused();

    const std::string& Name() const noexcept { return _name; }
    bool Contains(std::string_view nameWithoutExtension) const { return _entries.Find(nameWithoutExtension); }
    /// With their extensions.
    std::vector<std::string> AssetNames() const;
    std::vector<std::string> ScenePaths() const;

    /// Finds a name with or without its extension. Nothing when there is none; a recipe that fails is logged.
    Asset LoadAsset(std::string_view name);
    template <class T>
    AssetPtr<T> LoadAsset(std::string_view name) {
        return LoadAsset(name).As<T>();
    }
    std::shared_ptr<AssetRequest> LoadAssetAsync(std::string name);

    /// It gives no more assets. Those that it has made are destroyed, or else left to their holders.
    void Unload(bool destroyLoadedAssets);

private:
    struct Entry {
        BundleLine Line;  // without a kind for one of the catalog
        Asset Made{};
        bool IsBeingMade = false;
    };

    explicit AssetBundle(std::string name) : _name(std::move(name)) {}

    void Add(BundleLine line);
    std::shared_ptr<Entry> Find(std::string_view name);
    Asset Make(const BundleLine& line);
    bool ReleaseOwnUnused();

    std::string _name;
    OrderedDictionary<std::string, std::shared_ptr<Entry>> _entries;  // by name without extension
    bool _isUnloaded = false;
};

}  // namespace Ostrel
