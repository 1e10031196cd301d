#include "tests/app/kit/PreparedRoster.h"

#include <fmt/ranges.h>
#include <regex>

#include "data/AccountState.h"
#include "data/ArmoryState.h"
#include "data/DebugState.h"
#include "data/EventsState.h"
#include "data/GachaState.h"
#include "data/GuildState.h"
#include "data/InterstitialsState.h"
#include "data/InviteState.h"
#include "data/LivingWorldState.h"
#include "data/MailState.h"
#include "data/MatchmakingState.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerProfileState.h"
#include "data/PublicPlayerState.h"
#include "data/PvpCasualState.h"
#include "data/PvpDefenseState.h"
#include "data/PvpPlayerSeasonState.h"
#include "data/QuestsState.h"
#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/ShopState.h"
#include "data/StrongholdRosterState.h"
#include "data/TeamsState.h"
#include "data/TutorialState.h"
#include "data/UpsellsState.h"
#include "data/database/IDatabaseService.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/strongholds/StrongholdRosterModel.h"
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

bool IsMeantToDiffer(const std::string& path) {
    static const std::regex meant(
        // Each start is a session of its own.
        "AccountState/(lastLoginTimestamp|nbOfSessions)"
        // The client notes there how many wins the whole challenge has left.
        "|EventsState/challengeEventStates/.*/remainingWins"
        // When the answer is lost that has counted an advert, that one isn't shown again before the next
        // start.
        "|InterstitialsState/.*"
        // Auto-wins don't tell, and the client doesn't ask.
        "|LivingWorldState/locationStates/.*/currentCampaignNodeUid"
        // The server notes who is about to be upgraded, and the client hears of it once that is paid.
        "|ShopState/purchasingCharacterUid"
        // Both note when a recruit's offers begin.
        "|ShopState/upgradeOfferStatesByCharacter/.*/triggerTimestamp");
    // Energy comes back by itself.
    const bool isEnergy = std::ranges::any_of(PseudoEnums::Described<PseudoEnums::Energy>::Uids,
                                              [&](std::string_view uid) { return path.ends_with(uid); });
    return isEnergy || std::regex_match(path, meant);
}

/// Offers stand in the order in which their answers have come, which a late one mixes up.
std::string NameInList(const LooseValue& item, std::size_t index) {
    const auto* const map = item.If<LooseMap>();
    const auto offer = map ? map->TryGet("offerId") : std::nullopt;
    return offer ? ToJson(*offer) : std::to_string(index);
}

/// A line for each value, so that a difference is seen at a glance. What is zero may as well be missing.
void List(const LooseValue& value, const std::string& path, std::vector<std::string>& lines) {
    if (const auto* const map = value.If<LooseMap>()) {
        for (const auto& [key, item] : *map)
            List(item, fmt::format("{}/{}", path, key), lines);
    } else if (const auto* const list = value.If<LooseList>()) {
        for (std::size_t index = 0; index < list->size(); ++index)
            List((*list)[index], fmt::format("{}/{}", path, NameInList((*list)[index], index)), lines);
    } else if (value.ToInteger() != 0 && !IsMeantToDiffer(path)) {
        lines.push_back(fmt::format("{}: {}", path, ToJson(value)));
    }
}

/// Every part of the player's state. `find` gives that of a type.
template <class... Parts>
std::string Describe(const auto& find) {
    std::vector<std::string> lines;
    (List(ParseJson(StandIn::ToDocumentText(find(std::type_identity<Parts>()))), ShortTypeName(typeid(Parts)),
          lines),
     ...);
    std::ranges::sort(lines);
    return fmt::to_string(fmt::join(lines, "\n"));
}

std::string DescribeAll(const auto& find) {
    return Describe<AccountState, ArmoryState, DebugState, EventsState, GachaState, GuildState,
                    InterstitialsState, InviteState, LivingWorldState, MailState, MatchmakingState,
                    PlayerProfileState, PublicPlayerState, PvpCasualState, PvpDefenseState,
                    PvpPlayerSeasonState, QuestsState, ResourceState, RosterState, ShopState,
                    StrongholdRosterState, TeamsState, TutorialState, UpsellsState>(find);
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
    return DescribeAll([&]<class State>(std::type_identity<State>) { return *states->Get<State>(); });
}

std::string PreparedRoster::OnServer() {
    return Server.Run(AccountId(), [&](StandIn::Call& call) {
        return DescribeAll([&]<class State>(std::type_identity<State>) { return call.Own<State>(); });
    });
}

}  // namespace Havrel
