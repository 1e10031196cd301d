/*
 * Holds the texture assets by path and destroys them when they are dropped. `AddPvrTexture` gives
 * an asset a handler that leads back to `Drop`, so an asset can have itself removed, while `Flush`
 * drops the unused ones together.
 */
#include "client-kit/textures/PvrManagerModel.h"

namespace Brannoc {

void PvrManagerModel::AddPvrTexture(const std::string& path, std::shared_ptr<Texture> texture,
                                    std::string localPath, PvrMemoryPolicy policy) {
    auto& asset = _pvrTextures.GetOrAdd(path);
    if (!asset) asset = std::make_shared<PvrAsset>();
    asset->_texture = std::move(texture);
    asset->_localPath = std::move(localPath);
    asset->_policy = policy;
    asset->_needsToBeFlushed = {this, [this, path] { Drop(path); }};
}

void PvrManagerModel::Flush() {
    // Walks a copy, since `Drop` removes entries from the dictionary. The copy also keeps the path
    // and the asset alive during the call.
    for (const auto& [path, asset] : OrderedDictionary(_pvrTextures)) {
        if (asset->IsUnused()) Drop(path);
    }
}

void PvrManagerModel::Drop(std::string_view path) {
    PvrAsset& asset = *_pvrTextures[path];
    // Someone may still hold the asset; without its handler it can't drop a later entry of the
    // same path.
    asset._needsToBeFlushed = nullptr;
    DestroyImmediate(asset._texture.get());
    asset._texture = nullptr;
    _pvrTextures.Remove(path);
}

}  // namespace Brannoc
