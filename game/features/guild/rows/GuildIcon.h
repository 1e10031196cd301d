#pragma once

#include <cstdint>

#include "game/ui/portraits/PortraitImage.h"

namespace Havrel {

/// A guild's crest, by its place in the design's list.
class GuildIcon final : public Component {
public:
    static void Build(Builder<GuildIcon>& ui);
    static int GetTotalCount();

    /// The first for an id that the list doesn't have.
    void Show(std::int64_t iconId) const;

private:
    Wired<PortraitImage> _picture;
};

}  // namespace Havrel
