#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "client-kit/textures/RawTexture.h"
#include "engine/web/WebRequest.h"

namespace Brannoc {

/// Makes one texture, of a downloaded PVR container or of the local file that it was saved to before. Paths
/// are those of `LocalTextureFile`.
class PvrTextureDownloadDecorator {
public:
    /// Sends the request for the container.
    std::shared_ptr<WebOperation> Send(WebRequest request) { return _download = std::move(request).Send(); }

    /// The same each time. None until the body has arrived, and for one that is no container; a container
    /// that is damaged throws.
    std::shared_ptr<Texture> GetTexture(bool mipChain, bool linear, std::string name);

    bool TryLoadLocalFile(std::string_view imagePath);
    /// False without a texture. What was loaded from a local file isn't written again.
    bool TrySaveLocalFile(std::string_view imagePath) const;
    bool TryCreateAndSaveLocalFile(std::string_view imagePath, bool mipChain, bool linear, std::string name);

private:
    std::shared_ptr<WebOperation> _download;
    std::optional<RawTexture> _textureData;
    std::shared_ptr<Texture> _pvrTexture;
    bool _loadedLocally = false;
};

}  // namespace Brannoc
