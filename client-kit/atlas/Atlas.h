#pragma once

#include <memory>
#include <span>
#include <vector>

#include "client-kit/atlas/Sprite.h"
#include "core/routines/Routine.h"

namespace Brannoc::DynamicSpriteAtlas {

/// Packs small textures into a large one, and their secondary textures alike into a second. A new one starts
/// a repack, which works a few milliseconds a frame; a removed one keeps its place until the room is needed.
class Atlas final : public Trackable {
public:
    using Entry = std::shared_ptr<Sprite>;
    using Sources = std::span<const Sprite::TexturePtr>;

    /// Both sizes have to be powers of two.
    Atlas(int initialSize, int maxSize, bool hasSecondary = false);
    /// Destroys the packed textures.
    ~Atlas() override;

    Entry AddSprite(const Sprite::TexturePtr& source, const Sprite::TexturePtr& secondarySource = nullptr);
    /// With one repack for all. The secondary sources are as many, or none.
    std::vector<Entry> AddSprites(Sources sources, Sources secondarySources = {});
    std::vector<Entry> AddAndRemoveSprites(Sources toAdd, Sources secondarySources,
                                           std::span<const Entry> toRemove);

    /// One that isn't active is ignored.
    void RemoveSprite(const Entry& toRemove);
    void RemoveSprites(std::span<const Entry> toRemove);

private:
    struct Textures {
        void Apply() const;
        void Destroy() const;

        std::shared_ptr<Texture> Primary;
        std::shared_ptr<Texture> Secondary;
    };

    Textures CreateTextures(int size) const;
    Entry Add(const Sprite::TexturePtr& source, const Sprite::TexturePtr& secondarySource);
    Routine RepackWhileNeeded();
    Routine Repack();
    static void Place(Sprite& entry, const Rect& rect, const Textures& textures);

    const int _maxSize;
    const bool _hasSecondary;
    Textures _packed;
    std::vector<Entry> _sprites;
    std::vector<Entry> _removedSprites;  // the oldest removal first
    bool _needsRepack = false;
    bool _isRepacking = false;
};

}  // namespace Brannoc::DynamicSpriteAtlas
