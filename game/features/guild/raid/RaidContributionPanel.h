#pragma once

#include "game/features/guild/rows/EntryList.h"
#include "game/features/guild/rows/PlayerEntry.h"
#include "game/services/social/players/PlayerTable.h"
#include "game/services/social/raid/GuildRaidBossEventModel.h"

namespace Havrel {

/// The members by what they have done to one tier.
class RaidContributionPanel final : public Component {
public:
    static void Build(Builder<RaidContributionPanel>& ui);

    /// Points are shown once the tier has been defeated.
    void Initialize(const PlayerList& members, const GuildRaidBossEventModel& raid, int tier,
                    bool isDefeated);

private:
    EntryList<PlayerEntry> _entries;
    Wired<GameObject> _noContributionText;
};

}  // namespace Havrel
