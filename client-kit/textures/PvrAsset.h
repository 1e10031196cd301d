#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/events/Handler.h"
#include "engine/textures/Texture.h"

namespace Brannoc {

/// How long a downloaded texture stays in memory.
struct PvrMemoryPolicy {
    /// At least until its first owner has come.
    bool PreloadTextureInMemory = false;
    bool TextureAlwaysLoadedInMemory = false;
    /// It goes as soon as its last owner does, not only with the next flush.
    bool AutoFlushFromMemory = false;
};

/// A downloaded texture, and the objects that show it.
class PvrAsset {
public:
    bool TextureLoaded() const noexcept { return _texture && !_texture->IsDestroyed(); }
    bool IsUnused() const;

    /// Makes the object an owner. Fails once the texture has been destroyed.
    std::shared_ptr<const Texture> GetTexture(const Ref<Object>& reference);
    /// The object no longer needs it.
    void Flush(const Ref<Object>& reference);

    bool KeepInMemory = false;

private:
    friend class PvrManagerFacade;
    friend class PvrManagerModel;

    std::shared_ptr<Texture> _texture;
    std::string _localPath;
    PvrMemoryPolicy _policy;
    std::vector<Ref<Object>> _references;
    Handler<> _needsToBeFlushed;
};

}  // namespace Brannoc
