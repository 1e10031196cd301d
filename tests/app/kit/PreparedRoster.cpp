#include "tests/app/kit/PreparedRoster.h"

#include <fmt/ranges.h>

#include "data/EnergyResource.h"
#include "data/PlayerLevelConfig.h"
#include "data/PublicPlayerState.h"
#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/StrongholdRosterState.h"
#include "data/database/IDatabaseService.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/state/DocumentText.h"
#include "stand-in/world/Call.h"
#include "tests/content/reader/kit/SampleContent.h"

namespace Havrel {

namespace {

std::string UidOf(std::string_view name) {
    for (const auto& resource : SampleContent().Design().GetAll<ResourceData>()) {
        if (resource->FriendlyName == name) return *resource->Uid;
    }
    return std::string(name);
}

std::string Describe(const RosterState& roster, const StrongholdRosterState& strongholds,
                     const ResourceState& resources) {
    std::map<std::string, std::int64_t> amounts;
    for (const auto& [uid, amount] : resources.Resources) {
        // Energy comes back by itself.
        if (amount != 0 && !RecordCast<EnergyResource>(SampleContent().Design().Get<ResourceData>(uid)))
            amounts[uid] = amount;
    }
    return fmt::format("{}\n{}\n{}", StandIn::ToDocumentText(roster), StandIn::ToDocumentText(strongholds),
                       amounts);
}

}  // namespace

void PreparedRoster::Prepare(const std::map<std::string, std::int64_t>& amounts, int playerLevel,
                             const std::function<void(StandIn::Call&)>& more) {
    Start();
    Server.Run(AccountId(), [&](StandIn::Call& call) {
        for (const auto& [name, amount] : amounts)
            call.Own<ResourceState>().Resources.Set(UidOf(name), amount);
        call.Own<PublicPlayerState>().LastClaimedLevelIndex = playerLevel - 1;
        call.Own<ResourceState>().Resources.Set(
            PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player),
            GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), playerLevel));
        if (more) more(call);
    });
    Start();
}

RosterCharacterModel& PreparedRoster::Hero() { return *Get<RosterModel>()->GetCharacter("9i4x4g3u"); }

StrongholdModel& PreparedRoster::Stronghold(std::string_view uid) {
    return *Get<StrongholdRosterModel>()->GetElement(uid);
}

std::int64_t PreparedRoster::Amount(std::string_view name) {
    return Get<ResourceModel>()->GetResourceAmount(UidOf(name));
}

std::string PreparedRoster::OnClient() {
    const auto states = Get<PlayerStateService>();
    return Describe(*states->Get<RosterState>(), *states->Get<StrongholdRosterState>(),
                    *states->Get<ResourceState>());
}

std::string PreparedRoster::OnServer() {
    std::string text;
    Server.Run(AccountId(), [&](StandIn::Call& call) {
        text =
            Describe(call.Own<RosterState>(), call.Own<StrongholdRosterState>(), call.Own<ResourceState>());
    });
    return text;
}

}  // namespace Havrel
