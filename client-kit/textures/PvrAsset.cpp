/*
 * Tracks which objects use a texture and decides when it may leave memory. `GetTexture` adds an
 * owner and `Flush` removes one; either ends the preload pin, after which the owners and the other
 * two pins decide.
 */
#include "client-kit/textures/PvrAsset.h"

#include <algorithm>

namespace Brannoc {

bool PvrAsset::IsUnused() const {
    const bool isPinned =
        KeepInMemory || _policy.TextureAlwaysLoadedInMemory || _policy.PreloadTextureInMemory;
    // An owner that has been destroyed counts as gone, even if it never called `Flush`.
    return !isPinned && std::ranges::all_of(_references, [](const Ref<Object>& owner) { return !owner; });
}

std::shared_ptr<const Texture> PvrAsset::GetTexture(const Ref<Object>& reference) {
    if (!TextureLoaded())
        throw InvalidOperationException("Please load the Texture before trying to access it");
    _policy.PreloadTextureInMemory = false;
    // Removing the same owner first keeps it listed once, so a single `Flush` is enough however
    // often it asked.
    std::erase_if(_references, [&](const Ref<Object>& owner) { return !owner || owner == reference; });
    _references.push_back(reference);
    return _texture;
}

void PvrAsset::Flush(const Ref<Object>& reference) {
    _policy.PreloadTextureInMemory = false;
    std::erase(_references, reference);
    const Handler<> flush = _needsToBeFlushed;  // a copy, as it may free this asset
    if (_policy.AutoFlushFromMemory && IsUnused()) flush();
}

}  // namespace Brannoc
