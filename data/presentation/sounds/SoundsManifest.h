#pragma once

#include <memory>

#include "data/presentation/sounds/Music.h"
#include "data/presentation/sounds/Sound.h"
#include "engine/objects/DataObject.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct ScriptableObjectDataRef;

/// Which sound asset is played for what the game names by a number.
class SoundsManifest final : public DataObject {
public:
    using Reference = std::shared_ptr<const ScriptableObjectDataRef>;

    /// Null for what has no asset.
    Reference GetBundledReference(Sound sound) const { return Find(Sounds, sound); }
    Reference GetBundledReference(Music music) const { return Find(Tracks, music); }

    OrderedDictionary<Sound, Reference> Sounds;
    OrderedDictionary<Music, Reference> Tracks;

private:
    template <class Key>
    static Reference Find(const OrderedDictionary<Key, Reference>& references, Key key) {
        const Reference* found = references.Find(key);
        return found ? *found : nullptr;
    }
};

}  // namespace Havrel
