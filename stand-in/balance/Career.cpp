#include "stand-in/balance/Career.h"

#include <algorithm>

#include "battle/rules/BattleDesign.h"
#include "content/reader/GameContent.h"
#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/ChallengeEventAutoWinRequest.h"
#include "data/ChallengeEventState.h"
#include "data/CharacterEventState.h"
#include "data/ChoiceNodeData.h"
#include "data/DefaultStateConfig.h"
#include "data/EventsState.h"
#include "data/LivingWorldActivateChoiceNodeRequest.h"
#include "data/LivingWorldAutoWinRequest.h"
#include "data/LivingWorldBattleEndRequest.h"
#include "data/LivingWorldBattleStartRequest.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldUnlockSectorRequest.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionData.h"
#include "data/MissionEventBattleEndRequest.h"
#include "data/MissionEventBattleStartRequest.h"
#include "data/MissionState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/UpsellData.h"
#include "data/UpsellResourceRequest.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/battle/BattleModel.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "stand-in/Features.h"
#include "stand-in/Server.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/Wallet.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

constexpr double SecondsAnEvening = 30 * 60;
constexpr double SecondsAMove = 3;
/// For what comes before and after a battle, and for a win without one.
constexpr double SecondsAround = 30;
constexpr double SecondsAnAutoWin = 5;
/// Then he leaves a mission until his team has grown by so much.
constexpr int MostDefeats = 2;
constexpr double Growth = 1.03;

constexpr std::string_view HeroFaction = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero);
constexpr std::string_view Energy = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign);

/// Those of an event that he has won, from the first on, and the stars of the last.
struct Chain {
    int Won = 0;
    int Stars = 0;
    int WinsLeft = 0;
};

// Without a challenge state WinsLeft stays at TokensGiven, so an event that he hasn't begun has
// all its wins left.
Chain ChainOf(Call& call, const MissionEvent& event) {
    const EventsState& states = call.Own<EventsState>();
    Chain chain{.WinsLeft = event.TokensGiven};
    const auto count = [&](const MissionState& mission) {
        if (!mission.IsCompleted) return;
        ++chain.Won;
        // Overwritten at each completed mission: with 3, 2 and 1 stars and a fourth not completed,
        // Won is 3 and Stars is 1.
        chain.Stars = mission.StarsEarned;
    };
    if (const auto* const challenge = states.ChallengeEventStates.FindObject(event.Id())) {
        chain.WinsLeft = challenge->WinsRemaining;
        for (const auto& mission : challenge->MissionStates)
            count(*mission);
    }
    if (const auto* const story = states.CharacterEventStates.FindObject(GetTrackingId(event.TrackingId))) {
        for (const auto& mission : story->MissionStates)
            count(*mission->StateByDifficulty[MissionDifficulty::Normal]);
    }
    return chain;
}

/// With what their enemies are multiplied. He takes the side of his team.
std::vector<std::pair<CampaignMission, double>> OpenIncidents(Call& call, const std::string& locationUid) {
    std::vector<std::pair<CampaignMission, double>> open;
    const auto location = call.Design().Get<LivingWorldLocationData>(locationUid);
    for (const auto& node : OrEmpty(location->ChoiceNodes)) {
        if (!IsOpen(call, NodeStateOf(call, locationUid, *node))) continue;
        for (const auto& mission : *node->MissionsByFaction[HeroFaction]) {
            const MapMission place =
                FindMapMission(call, locationUid, UidOf(*node), mission->Data.Uid, MissionDifficulty::Normal);
            open.push_back({{locationUid, UidOf(*node), place.MissionUid, place.Difficulty, place.Content},
                            MissionStateOf(call, place)->DifficultyMultiplier});
        }
    }
    return open;
}

/// A fight that took too long is lost.
std::shared_ptr<const BattleResults> ResultsOf(const BattleModel& battle) {
    // A battle that Autoplay broke off may have no results, but the end request and Fight need
    // some.
    return battle.BattleResults ? battle.BattleResults : std::make_shared<const BattleResults>();
}

}  // namespace

Career::Career(StandIn::World& world, std::int64_t account)
    : _chores(world, account),
      _missions(CampaignMissions(world.Content->Design())),
      _battleDesign(std::make_shared<BattleDesign>(world.Content->Design())) {}

void Career::PlayEvening() {
    // Comes first, as Fight writes to the last entry and takes their count as the number of the
    // evening.
    _evenings.emplace_back();
    _secondsLeft = SecondsAnEvening;
    _hasBoughtEnergy = false;
    _chores.BeginEvening();
    // The chores follow each activity, the last one too, so the level and team noted below include
    // what it brought. The || stops at the first activity that did something, and the next round
    // starts again with the campaign.
    do {
        _chores.TakeAll();
        _chores.SpendAll();
    } while (_secondsLeft > 0 &&
             (Advance() || PlayBesideTheRoad() || PlayEvents() || PlayIncidents() || Repeat()));

    Evening& evening = _evenings.back();
    evening.Level = _chores.Run(PlayerLevel);
    evening.Team = Team();
    // The clock may go below zero, as a battle is begun while any time is left: with 10 seconds
    // left and a battle of 150, the evening has 1940 seconds, noted as 32 minutes.
    evening.Minutes = static_cast<int>((SecondsAnEvening - _secondsLeft) / 60);
    evening.MissionsWon = static_cast<int>(
        std::count_if(_missions.begin(), _missions.begin() + static_cast<std::ptrdiff_t>(_next),
                      [](const auto& mission) { return mission.IsOnTheRoad; }));
}

// Tells whether he fought, not whether he won: after a defeat _next stays, and the same mission
// comes up again.
bool Career::Advance() {
    while (_next < _missions.size() && !_missions[_next].IsOnTheRoad)
        ++_next;
    if (_next == _missions.size()) return false;
    const CampaignMission& mission = _missions[_next];
    // A trial exists only once a start was accepted. If Fight declines before that, the unlock is
    // sent again next time.
    if (!_trials.Contains(mission.MissionUid)) {
        LivingWorldUnlockSectorRequest unlock;
        unlock.LocationUid = mission.LocationUid;
        unlock.SectorIndex =
            _chores.Run([&](Call& call) { return *FindMapMission(call, mission).Node->SectorIndex; });
        _chores.Send(unlock);
    }
    if (!Fight(OnMap(mission))) return false;
    if (_trials[mission.MissionUid].Won > 0) ++_next;
    return true;
}

// Looks only at what lies before _next, so a side mission has its turn once the road has passed
// it. One that Fight declines gives way to the next.
bool Career::PlayBesideTheRoad() {
    return std::ranges::any_of(std::span(_missions).first(_next), [&](const CampaignMission& mission) {
        const Trial* const trial = _trials.Find(mission.MissionUid);
        return mission.Number.ends_with('+') && !(trial && trial->Won > 0) && Fight(OnMap(mission));
    });
}

bool Career::PlayEvents() {
    const auto events = _chores.Run([](Call& call) { return LiveEvents<MissionEvent>(call); });
    return std::ranges::any_of(events, [&](const auto& event) { return PlayEvent(*event); });
}

bool Career::PlayEvent(const MissionEvent& event) {
    const Chain chain = _chores.Run([&](Call& call) { return ChainOf(call, event); });
    const auto& missions = *event.MissionContainers;
    const bool isChallenge = event.EventType == MissionEventType::ChallengeEvent;
    if (isChallenge && chain.WinsLeft == 0) return false;

    // Start and end have to name the same event and mission. Challenges go by the event's id and
    // the others by its tracking id, the same keys under which ChainOf finds their states.
    const auto fight = [&](int index) {
        const auto start = std::make_shared<MissionEventBattleStartRequest>();
        start->EventUid = isChallenge ? event.Id() : GetTrackingId(event.TrackingId);
        start->EventType = event.EventType;
        start->MissionIndex = index;
        start->MissionUid = UidOf(missions[index].Mission->MissionDataReference.Reference());
        const auto end = std::make_shared<MissionEventBattleEndRequest>();
        end->EventUid = start->EventUid;
        end->EventType = start->EventType;
        end->MissionIndex = index;
        end->MissionUid = start->MissionUid;
        const auto data =
            GetNeededData<MissionData>(DataReference(start->MissionUid), _battleDesign->Database);
        return Fight({start->MissionUid, data->ContentByDifficulty[MissionDifficulty::Normal], start, end});
    };
    // He doesn't look for another team.
    const bool isOpen = chain.Won < std::ssize(missions) && missions[chain.Won].Mission->Requirements.empty();
    if (isOpen && fight(chain.Won)) return true;

    // Keeps a win for each mission still to be won: with 5 missions, 3 won and 4 wins left, 2 are
    // kept and 2 are spare. When the next mission has requirements none is kept, as he won't play
    // it.
    const auto unwon = isOpen ? std::ssize(missions) - chain.Won : 0;
    if (!isChallenge || chain.Won == 0 || chain.WinsLeft <= unwon) return false;
    if (chain.Stars < GameConstants::MaxMissionStars) return fight(chain.Won - 1);
    ChallengeEventAutoWinRequest autoWin;
    autoWin.EventId = event.Id();
    autoWin.MissionIndex = chain.Won - 1;
    autoWin.Amount = 1;
    const bool isWon = _chores.Send(autoWin);
    if (isWon) _secondsLeft -= SecondsAnAutoWin;
    return isWon;
}

bool Career::PlayIncidents() {
    LivingWorldActivateChoiceNodeRequest scan;
    // After the last mission _next equals the size, so the index is held at the last one. The
    // campaign must have at least one mission.
    scan.LocationUid = _missions[std::min(_next, _missions.size() - 1)].LocationUid;
    // Goes before the open nodes are read, so that what it activates is among them. After a
    // refusal, those already open are still listed.
    _chores.Send(scan);
    const auto open = _chores.Run([&](Call& call) { return OpenIncidents(call, scan.LocationUid); });
    return std::ranges::any_of(
        open, [&](const auto& incident) { return Fight(OnMap(incident.first, incident.second)); });
}

/// What he has repeated least, as each mission pays in other things: without a battle where he has all stars.
bool Career::Repeat() {
    std::vector<const CampaignMission*> won;
    for (const CampaignMission& mission : std::span(_missions).first(_next)) {
        if (mission.IsOnTheRoad) won.push_back(&mission);
    }
    // A mission never repeated counts as 0, and equal ones keep the order of the road: with counts
    // 1, 0, 0 the second comes first, then the third, then the first.
    std::ranges::stable_sort(won, {},
                             [&](const auto* mission) { return _repeats.GetOrAdd(mission->MissionUid); });
    return std::ranges::any_of(won, [&](const CampaignMission* mission) {
        LivingWorldAutoWinRequest autoWin;
        autoWin.LocationUid = mission->LocationUid;
        autoWin.NodeUid = mission->NodeUid;
        autoWin.MissionUid = mission->MissionUid;
        autoWin.FactionUid = HeroFaction;
        autoWin.Amount = 1;
        // When the auto win is refused he fights instead, and when Fight declines too, the next in
        // line has its turn. A repeat that was lost also raises the count, so one hard mission
        // doesn't stay in front.
        const bool isAutoWon = _chores.Send(autoWin);
        if (isAutoWon) _secondsLeft -= SecondsAnAutoWin;
        if (!isAutoWon && !Fight(OnMap(*mission))) return false;
        ++_repeats[mission->MissionUid];
        return true;
    });
}

Career::Bout Career::OnMap(const CampaignMission& mission, ChoiceDifficulty difficulty) const {
    const auto name = [&](auto request) {
        request->LocationUid = mission.LocationUid;
        request->NodeUid = mission.NodeUid;
        request->MissionUid = mission.MissionUid;
        request->Difficulty = mission.Difficulty;
        return request;
    };
    return {mission.MissionUid, mission.Content, name(std::make_shared<LivingWorldBattleStartRequest>()),
            name(std::make_shared<LivingWorldBattleEndRequest>()), difficulty};
}

bool Career::BuyEnergy(int needed) {
    const auto energy = _chores.Run(
        [](Call& call) { return call.Own<ResourceState>().Resources.TryGet(Energy).value_or(0); });
    // With enough energy the start was refused for another reason, and the evening's one purchase
    // isn't used up. With too little, exchange marks it as used even if the purchase is then
    // refused.
    if (energy >= needed || std::exchange(_hasBoughtEnergy, true)) return false;
    UpsellResourceRequest purchase;
    for (const auto& upsell : _battleDesign->Database.GetAll<UpsellData>()) {
        if (upsell->ResourceGain.Uid == Energy) purchase.UpsellId = *upsell->Uid;
    }
    return _chores.Send(purchase);
}

bool Career::Fight(const Bout& bout) {
    const int power = PowerOf(Team());
    Setback& setback = _setbacks.GetOrAdd(bout.MissionUid);
    // A new entry has power 0 and takes the present one at once. The old power stays until it is
    // outgrown, so small gains add up: after two defeats at 1000 he stays away until 1030, then
    // starts again with no defeats.
    if (power >= setback.Power * Growth) setback = {power};
    if (setback.Defeats == MostDefeats) return false;
    // Energy is bought only after a refused start, which is then sent a second time. A refusal
    // here costs no time and leaves no trial.
    if (!_chores.Send(bout.Start) && !(BuyEnergy(bout.Content->BattleCost) && _chores.Send(bout.Start)))
        return false;

    Trial& trial = _trials.GetOrAdd(bout.MissionUid);
    if (trial.Battles == 0) {
        trial.Evening = static_cast<int>(_evenings.size());
        trial.Level = _chores.Run(PlayerLevel);
        trial.Team = Team();
        trial.Difficulty = bout.Difficulty;
    }
    BattleSetup setup = SetUp(_battleDesign->Database, *bout.Content, Team(), bout.Difficulty);
    setup.Seed = ++_battles;
    const auto battle = Autoplay(_battleDesign, std::move(setup));
    bout.End->Results = ResultsOf(*battle);
    // The conversion to a const pointee selects the overload of Send that writes the request by
    // its kind; the pointer as it is would match the general template.
    _chores.Send(std::shared_ptr<const BattleEndRequest>(bout.End));

    const bool isWon = bout.End->Results->BattleWon;
    // A battle of 40 moves takes 30 + 40 * 3 = 150 seconds, so twelve of them fill an evening.
    _secondsLeft -= SecondsAround + SecondsAMove * battle->BattleReportPayload->NbTileMovesExecuted;
    ++_evenings.back().Battles;
    _evenings.back().Defeats += !isWon;
    setback.Defeats += !isWon;
    // Has to precede the counting below: before the first win all battles were defeats. After two
    // defeats and a win DefeatsBefore is 2 and Battles becomes 3.
    if (isWon && trial.Won == 0) {
        trial.DefeatsBefore = trial.Battles;
        trial.WonOnEvening = static_cast<int>(_evenings.size());
    }
    ++trial.Battles;
    trial.Won += isWon;
    return true;
}

// Reads the roster anew at each call, as the chores change it between battles. The heroes
// themselves are always those of the default state.
StandIn::Team Career::Team() {
    return _chores.Run([](Call& call) {
        const IDatabaseService& design = call.Design();
        std::vector<std::shared_ptr<RosterCharacterModel>> team;
        for (const DataReference& hero : design.GetConfig<DefaultStateConfig>()->TeamCharacters)
            team.push_back(std::make_shared<RosterCharacterModel>(
                CharacterDataWrapper::CreateCharacterDataWrapper(design, hero),
                call.Own<RosterState>().CharacterStates[hero.Uid], &design));
        return GetPlayerBattleCharacterBuilds(team);
    });
}

// World is declared before Career and so is ready when Career's arguments are worked out; the
// order of the two members must stay. The account is created in the same run, after the features
// were added.
Life::Life(const GameContent& content, int seed)
    : World({.Settings = ReadClientSettings(content.Folder() / "client"),
             .Content = &content,
             .Seed = seed,
             .KeepsJournal = false}),
      Career(World, World.Run(0, [&](Call& call) {
          AddFeatures(World.Commands);
          return CreateAccount(call).Id;
      })) {}

}  // namespace StandIn
