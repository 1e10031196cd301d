#pragma once

#include "engine/objects/Wired.h"
#include "game/services/social/guild/RoleDefinition.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Marks the master of a guild and those who lead it with him.
class RoleBadges final : public Component {
public:
    static void Build(Builder<RoleBadges>& ui);

    /// Nothing for other roles, and for null.
    void Show(const GuildRole* role) const;

private:
    Wired<GameObject> _leader;
    Wired<GameObject> _coleader;
};

}  // namespace Havrel
