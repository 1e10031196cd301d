#pragma once

#include <string_view>

#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The padlock over a sector that isn't open, with the sector's number and name.
class SectorLockInfo final : public Component {
public:
    /// It says "coming soon" until it is given a name.
    static void Build(Builder<SectorLockInfo>& ui);

    void SetSectorName(std::string_view key) const;
    void SetSectorNumber(int sectorNumber) const;

private:
    Wired<TextComponent> _sectorName;
    Wired<Label> _sectorNumber;
};

}  // namespace Havrel
