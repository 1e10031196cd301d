/*
 * Leads from an offered battle to the battle by two ways. GoToPreBattle turns a payload into an
 * offer and asks the home navigation for the team screen; its raid overload only fills a payload
 * and passes it on. StartBattleImmediate, which StartFtueBattleImmediate also ends in, skips that
 * screen: it builds the battle data and team, sends the start request without waiting and switches
 * to the battle's context. Narrative sequences play in a child context of their own.
 */
#include "game/features/battle/entry/PreBattleService.h"

#include "core/errors/TypeName.h"
#include "data/BattleStartResponse.h"
#include "data/FtueBattleDetails.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/battles/BattleDetails.h"
#include "data/battles/StartRequests.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/application/PlayerSettings.h"
#include "game/features/battle/entry/BattleOffer.h"
#include "game/services/economy/spending/Spending.h"
#include "game/ui/narrative/NarrativeSequenceContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "models/battle-definitions/TakeMissionDefaults.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

namespace {

/// The home context has gone when the answer comes, and the battle goes on whatever it says.
Task<> PayInTheBackground(Ref<ServerDispatcher> dispatcher, Ref<Spending> spending, auto request) {
    // Both services arrive as parameters, resolved before the wait, so nothing has to be looked up
    // through the home context afterwards. An answer without data changes nothing.
    const auto answer = co_await dispatcher->Send(request);
    if (answer.Data) spending->ApplyReply(*answer.Data, ClientContext::Battle);
}

}  // namespace

void PreBattleService::GoToPreBattle(const PreBattlePayload& payload, Handler<> backoutAction,
                                     Handler<> battleStartAction) {
    auto offer = MakeBattleOffer(payload, *_context->GetBinding<IDatabaseService>());
    // An unknown payload is logged and dropped before anything has changed: no event is raised,
    // CurrentBattleId stays, and neither action runs.
    if (!offer) return HvLogger::LogError("Invalid battle payload type " + ShortTypeName(typeid(payload)));
    // A tutorial battle leaves the previous id in place. Any other battle replaces it, even with
    // none when its mission has no name.
    if (offer->Type != BattleType::Tutorial) CurrentBattleId = offer->FriendlyName;
    // The two actions travel apart: this one inside the offer, to run once the battle may start,
    // and the backout action with the screen request as OnLeave.
    offer->Started = std::move(battleStartAction);
    PreBattleOpening();
    // The offer is moved out here, so it must not be read after this call.
    _context->GetBinding<IHomeNavigationController>()->GoTo(
        {.Screen = HomeScreen::PreBattle,
         .Battle = std::make_shared<const BattleOffer>(*std::move(offer)),
         .OnLeave = std::move(backoutAction)});
}

void PreBattleService::GoToPreBattle(std::shared_ptr<const GuildRaidBossProgressionData> progression,
                                     int tier, std::string eventTrackingId, int currentTierHealthLeft) {
    RaidPrebattlePayload payload;
    // The defaults of an empty mission go in first, so that they can't overwrite the cost set
    // below: one unit of guild energy for a try.
    TakeMissionDefaults(payload, Mission());
    payload.BattleCost = 1;
    payload.BattleCostResource =
        ToReference(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::GuildEnergy));
    payload.RaidBossProgressionData = std::move(progression);
    payload.TierIndex = tier;
    payload.EventTrackingId = std::move(eventTrackingId);
    payload.CurrentTierHealthLeft = currentTierHealthLeft;
    GoToPreBattle(payload);
}

Routine PreBattleService::GoToNarrativeSequence(Handler<> sequenceDoneAction, DataReference narrativeSequence,
                                                NarrativeSequenceTrackingMissionPayload trackingPayload) {
    const auto story = _context->AddChildContext<NarrativeSequenceContext>();
    if (!story) co_return;
    // The action is attached before the sequence starts, so that even a very short one can't end
    // unheard. An empty handler is not added.
    if (sequenceDoneAction) story->AddSequenceDoneAction(std::move(sequenceDoneAction));
    co_yield story->GoToNarrativeSequence(std::move(narrativeSequence), std::move(trackingPayload), false);
}

void PreBattleService::StartFtueBattleImmediate(std::string_view locationUid, const MissionData& missionData,
                                                std::span<const DataReference> team,
                                                std::string_view factionUid, MissionDifficulty difficulty) {
    // The caller must pass a difficulty for which the mission has content, since the entry is used
    // directly.
    const Mission& content = *missionData.ContentByDifficulty[difficulty];
    FtuePrebattlePayload payload;
    // As for raids, the defaults come before the fields that identify this battle, so the explicit
    // values win.
    TakeMissionDefaults(payload, content);
    payload.MissionUid = OrEmpty(missionData.Uid);
    payload.BattleUid = content.BattleId.Uid;
    payload.FactionUid = factionUid;
    payload.LocationUid = locationUid;
    payload.Difficulty = difficulty;
    StartBattleImmediate(std::make_shared<FtueBattleDetails>(MakeBattleDetails(payload)), team,
                         BattleType::Tutorial);
}

void PreBattleService::StartBattleImmediate(std::shared_ptr<const BattleDetailsBase> details,
                                            std::span<const DataReference> team, BattleType battleType) {
    const auto database = _context->GetBinding<IDatabaseService>();
    auto data = std::make_shared<BattleDataWrapper>(GetNeededData<BattleData>(details->BattleUid, *database),
                                                    *database, battleType);
    const auto roster = _context->GetBinding<RosterModel>();
    // An empty slot stays in the list as null, which keeps the others in place: a team of A, none,
    // B gives three entries with null in the middle.
    std::vector<RosterModel::Character> characters;
    for (const DataReference& member : team)
        characters.push_back(IsReferenceNull(member) ? nullptr : roster->GetFtueCharacter(member.Uid));

    // Generic because the tutorial and the map have different request types. The task is left to
    // run by itself, and the battle opens without its answer.
    const auto pay = [this](auto request) {
        Forget(PayInTheBackground(_context->GetBinding<ServerDispatcher>(), _context->GetBinding<Spending>(),
                                  std::move(request)));
    };
    // Details of any other kind leave through the last branch, before a request is sent or the
    // context switched.
    if (const auto* const ftue = RecordCast<FtueBattleDetails>(details.get())) {
        pay(StartRequestOf(*ftue));
    } else if (const auto* const map = RecordCast<LivingWorldBattleDetails>(details.get())) {
        UpdateLastLivingworldNodePlayed(map->NodeUid);
        pay(StartRequestOf(*map));
    } else {
        return;
    }
    // The details are moved only now, because the pointers from the casts above point into them.
    _context->GetBinding<IContextSwitches>()->GoToBattleContext(
        {std::move(details), std::move(data), GetPlayerBattleCharacterBuilds(characters)});
}

// An unknown node changes nothing. Otherwise the node becomes both the current and the last played
// one, and its location's uid goes into the player settings as the last focused map.
void PreBattleService::UpdateLastLivingworldNodePlayed(std::string_view nodeUid) const {
    const auto world = _context->GetBinding<LivingWorldModel>();
    LivingWorldNodeModel* const node = world->GetNode(nodeUid);
    if (!node) return;
    world->LastPlayedNode = world->CurrentNode = node;
    world->CurrentLocation = node->Location();
    PlayerSettings::SetString(LivingWorldModel::LastFocusedMapKey, node->Location()->Uid());
}

}  // namespace Havrel
