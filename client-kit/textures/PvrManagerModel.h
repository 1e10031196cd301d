#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client-kit/textures/PvrAsset.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

/// The downloaded textures in memory, by their paths.
class PvrManagerModel final : public Trackable {
public:
    bool PvrExist(std::string_view path) const { return _pvrTextures.Find(path); }
    bool PvrLoaded(std::string_view path) const {
        return PvrExist(path) && _pvrTextures[path]->TextureLoaded();
    }
    /// None unless it exists.
    std::shared_ptr<PvrAsset> GetPvrAsset(std::string_view path) const {
        return _pvrTextures.TryGet(path).value_or(nullptr);
    }

    /// An asset that is there already gets the new texture.
    void AddPvrTexture(const std::string& path, std::shared_ptr<Texture> texture, std::string localPath,
                       PvrMemoryPolicy policy);

    /// Destroys and forgets all that are unused.
    void Flush();

private:
    void Drop(std::string_view path);

    OrderedDictionary<std::string, std::shared_ptr<PvrAsset>> _pvrTextures;
};

}  // namespace Brannoc
