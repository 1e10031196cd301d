/*
 * Makes a texture from a local file or a finished download and can save it for the next time.
 * `TryLoadLocalFile` or `Send` supplies the data, `GetTexture` turns it into a texture, and
 * `TrySaveLocalFile` needs that texture, so it comes last.
 */
#include "client-kit/textures/PvrTextureDownloadDecorator.h"

#include <utility>

#include "client-kit/textures/LocalTextureFile.h"
#include "client-kit/textures/PvrRuntimeUtils.h"

namespace Brannoc {

std::shared_ptr<Texture> PvrTextureDownloadDecorator::GetTexture(bool mipChain, bool linear,
                                                                 std::string name) {
    // Takes the local data out, so it is converted once; later calls return the stored texture,
    // and their arguments have no effect.
    auto raw = std::exchange(_textureData, std::nullopt);
    if (!raw && !_pvrTexture && _download && _download->IsDone() &&
        PvrRuntimeUtils::IsRawDataPvr(_download->Data())) {
        raw = PvrRuntimeUtils::ReadRawData(_download->Data());
    }
    if (raw) _pvrTexture = raw->Create(mipChain, linear, std::move(name));
    return _pvrTexture;
}

bool PvrTextureDownloadDecorator::TryLoadLocalFile(std::string_view imagePath) {
    _textureData = LocalTextureFile::TryLoad(imagePath);
    // Stays set once a local file has been loaded, even if a later attempt finds none.
    _loadedLocally |= _textureData.has_value();
    return _textureData.has_value();
}

bool PvrTextureDownloadDecorator::TrySaveLocalFile(std::string_view imagePath) const {
    return _pvrTexture && (_loadedLocally || LocalTextureFile::TrySave(imagePath, *_pvrTexture));
}

bool PvrTextureDownloadDecorator::TryCreateAndSaveLocalFile(std::string_view imagePath, bool mipChain,
                                                            bool linear, std::string name) {
    // Returns before any texture is made, as the file is there already; `GetTexture` can still
    // make it afterwards.
    if (_loadedLocally) return true;
    GetTexture(mipChain, linear, std::move(name));
    return TrySaveLocalFile(imagePath);
}

}  // namespace Brannoc
