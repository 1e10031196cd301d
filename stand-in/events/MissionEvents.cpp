/*
 * Runs the missions of challenges and stories: entering a battle, ending it, and winning
 * challenges without one. Each handler builds an EventMission, which finds the event, the
 * mission's content and the caller's progress. Enter then checks and charges, Win records and
 * rewards, and Save puts the progress into the caller's state. A battle spreads these over two
 * requests, with Enter at its start and Win and Save at its end, while an auto-win does them all
 * in one. Separately, FollowMissions brings the mission uids in stored progress into line with the
 * running events.
 */
#include "stand-in/events/MissionEvents.h"

#include <algorithm>

#include "data/BattleResults.h"
#include "data/ChallengeEventAutoWinRequest.h"
#include "data/ChallengeEventAutoWinResponse.h"
#include "data/ChallengeEventState.h"
#include "data/CharacterEventState.h"
#include "data/EventsState.h"
#include "data/FeatureType.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionData.h"
#include "data/MissionEventBattleEndRequest.h"
#include "data/MissionEventBattleEndResponse.h"
#include "data/MissionEventBattleStartRequest.h"
#include "data/MissionEventBattleStartResponse.h"
#include "data/MissionRewardData.h"
#include "data/MissionState.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/live-events/EventIds.h"
#include "models/events/GetMissionCost.h"
#include "models/requirements/LiveRequirements.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "stand-in/battles/Battles.h"
#include "stand-in/battles/MissionBattles.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/Commands.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

/// A mission of an event, as a request names it.
class EventMission {
public:
    EventMission(Call& call, MissionEventType type, std::string eventUid, int index)
        : _call(call), _uid(std::move(eventUid)), _index(index) {
        // A battle that has begun in time may end after its event.
        for (const auto& event : LiveEvents<MissionEvent>(call, Temporality::Past | Temporality::Present)) {
            // A challenge goes by the event's own id, a story by the id got from its TrackingId,
            // and their states are stored under the same key. The loop doesn't stop at a match, so
            // of several the last one counts.
            const bool isChallenge = type == MissionEventType::ChallengeEvent;
            if (event->EventType == type &&
                (isChallenge ? event->Id() : GetTrackingId(event->TrackingId)) == _uid)
                _event = event;
        }
        Require(_event != nullptr, "FailedToFindEvent");
        // Later code indexes the containers with _index unchecked, so the range is settled here:
        // with 5 missions, 0 to 4 pass.
        Require(index >= 0 && index < std::ssize(*_event->MissionContainers), "FailedToFindMissionData");
        const auto data = call.Design().Get<MissionData>(UidAt(index));
        _content = data ? GetValueOrDefault(data->ContentByDifficulty, MissionDifficulty::Normal) : nullptr;
        Require(_content != nullptr, "FailedToFindMissionData");

        // Read through a const reference, so progress made here for a newcomer stays out of the
        // caller's state until Save, which the start of a battle doesn't call.
        const EventsState& states = call.Own<EventsState>();
        if (IsChallenge()) {
            _challenge = GetValueOrElse(states.ChallengeEventStates, _uid,
                                        [this](std::string_view) { return NewChallenge(); });
        } else {
            _story = GetValueOrElse(states.CharacterEventStates, _uid,
                                    [this](std::string_view) { return NewStory(); });
        }
    }

    bool IsChallenge() const { return _event->EventType == MissionEventType::ChallengeEvent; }

    /// Refuses what can't be won so often now, and takes the cost.
    void Enter(int times, BaseResponse& response) const {
        // Only Enter compares the time with these bounds, so that a battle can still end once the
        // review has begun. The end of the preview is already inside the span, the beginning of
        // the review is outside.
        Require(_event->PreviewEnd() <= _call.Now && _call.Now < _event->ReviewBegin(), "FailedToFindEvent");
        // Missions open in order: mission 3 needs mission 2 completed, and mission 0 has none
        // before it.
        Require(AreRequirementsMet(_call, ToRequirements(_event->Requirements)) &&
                    (_index == 0 || StateAt(_index - 1).IsCompleted),
                "RequirementFailed");
        // A challenge with 2 wins left refuses 3 at once. A story has no such count: it asks only
        // whether the mission is still open or may be replayed. Nothing is subtracted here, as Win
        // does that.
        Require(IsChallenge() ? _challenge->WinsRemaining >= times
                              : _event->IsReplayable || !StateAt(_index).IsCompleted,
                "InsufficientWinsRemaining");
        const EntryCost cost = GetMissionCost(*_event, _index, *_content);
        // An empty uid marks a mission that is free. Otherwise all wins are paid for at once: 3
        // wins at a cost of 5 take 15.
        if (!cost.ResourceUid.empty()) Wallet(_call, response).Spend(cost.ResourceUid, cost.Amount * times);
    }

    bool CanBeAutoWon() const {
        return _event->AllowAutowin && StateAt(_index).StarsEarned == GameConstants::MaxMissionStars;
    }

    /// Notes one win, and pays for it.
    void Win(int stars, BaseResponse& response) const {
        MissionState& state = StateAt(_index);
        const bool isFirstTime = !std::exchange(state.IsCompleted, true);
        // A worse win doesn't lower the result: 3 stars followed by 1 stay 3.
        state.StarsEarned = std::max(state.StarsEarned, stars);
        state.LastWinTimestamp = _call.Now;
        // Stops at 0, since a battle's start checks the count but leaves it as it is until the
        // win.
        if (IsChallenge()) _challenge->WinsRemaining = std::max(_challenge->WinsRemaining - 1, 0);

        Wallet wallet(_call, response);
        const auto& rewards = (*_event->MissionContainers)[_index].Rewards;
        // Rewards set on the event's mission take the place of the usual ones, and are paid for a
        // repeated win as for the first.
        if (!rewards.empty()) return wallet.Grant(rewards);
        if (const auto usual = _call.Design().Get<MissionRewardData>(_content->RewardId))
            wallet.Grant(*usual, isFirstTime);
    }

    /// Notes what has become of the event, which begins for the caller with his first battle that ends.
    void Save() const {
        EventsState& states = _call.Own<EventsState>();
        if (_challenge) states.ChallengeEventStates.Set(_uid, _challenge);
        if (_story) states.CharacterEventStates.Set(_uid, _story);
    }

    // The one that the event has
    const std::shared_ptr<ChallengeEventState>& Challenge() const { return _challenge; }
    const std::shared_ptr<CharacterEventState>& Story() const { return _story; }

private:
    const std::string& UidAt(int index) const {
        return UidOf((*_event->MissionContainers)[index].Mission->MissionDataReference.Reference());
    }

    std::shared_ptr<ChallengeEventState> NewChallenge() const {
        const auto state = Begin<ChallengeEventState>();
        state->WinsRemaining = _event->TokensGiven;
        // One state for each mission, in the order of the event's containers, since StateAt finds
        // them by position.
        for (int index = 0; index < std::ssize(*_event->MissionContainers); ++index)
            state->MissionStates.push_back(NewState<MissionState>(index));
        return state;
    }

    std::shared_ptr<CharacterEventState> NewStory() const {
        const auto state = Begin<CharacterEventState>();
        for (int index = 0; index < std::ssize(*_event->MissionContainers); ++index) {
            // A story keeps its missions by difficulty, and only Normal is filled, the one that
            // StateAt reads.
            state->MissionStates.push_back(NewState<MissionByDifficultyState>(index));
            state->MissionStates.back()->StateByDifficulty.Set(MissionDifficulty::Normal,
                                                               NewState<MissionState>(index));
        }
        return state;
    }

    template <class State>
    std::shared_ptr<State> NewState(int index) const {
        const auto state = std::make_shared<State>();
        state->MissionUid = UidAt(index);
        return state;
    }

    /// An event that comes again has another uid.
    template <class State>
    std::shared_ptr<State> Begin() const {
        const auto state = std::make_shared<State>();
        state->StartTimestamp = _event->Actual.UtcBeginAt();
        return state;
    }

    MissionState& StateAt(int index) const {
        return IsChallenge() ? *_challenge->MissionStates.at(index)
                             : *_story->MissionStates.at(index)->StateByDifficulty[MissionDifficulty::Normal];
    }

    Call& _call;
    std::string _uid;
    int _index;
    std::shared_ptr<const MissionEvent> _event;
    std::shared_ptr<const Mission> _content;
    // One of the two is filled, by the kind of the event. An object that came from the caller's
    // state is shared with it, so the const methods above change stored progress directly.
    std::shared_ptr<ChallengeEventState> _challenge;
    std::shared_ptr<CharacterEventState> _story;
};

void StartEventBattle(Call& call, const MissionEventBattleStartRequest& request,
                      MissionEventBattleStartResponse& response) {
    EventMission(call, request.EventType, request.EventUid, request.MissionIndex).Enter(1, response);
}

void EndEventBattle(Call& call, const MissionEventBattleEndRequest& request,
                    MissionEventBattleEndResponse& response) {
    // The battle goes by what was asked for at its start; the request that ends it only has to
    // name the same event and mission.
    const auto start = OpenedWith<MissionEventBattleStartRequest>(call);
    Require(start->EventUid == request.EventUid && start->MissionIndex == request.MissionIndex,
            "FailedToFindMissionState");
    const EventMission mission(call, start->EventType, start->EventUid, start->MissionIndex);
    if (request.Results->BattleWon) mission.Win(StarsFor(*request.Results), response);
    mission.Save();

    response.EventUid = start->EventUid;
    response.EventType = start->EventType;
    response.MissionUid = start->MissionUid;
    response.MissionIndex = start->MissionIndex;
    response.Difficulty = start->Difficulty;
    response.NewChallengeEventState = mission.Challenge();
    response.NewCharacterEventState = mission.Story();
}

void AutoWinEventBattle(Call& call, const ChallengeEventAutoWinRequest& request,
                        ChallengeEventAutoWinResponse& response) {
    const EventMission mission(call, MissionEventType::ChallengeEvent, request.EventId, request.MissionIndex);
    // Must come before Enter: an amount of 0 or less would pass its check of a challenge's
    // remaining wins and make a cost that isn't positive.
    Require(request.Amount > 0 && mission.CanBeAutoWon(), "InsufficientStarsEarned");
    mission.Enter(request.Amount, response);
    // Won one by one, so each win is rewarded and takes one from the count: 3 of 5 leave 2. At
    // most the first of them can be a first time.
    for (int win = 0; win < request.Amount; ++win)
        mission.Win(GameConstants::MaxMissionStars, response);
    mission.Save();
    for (const auto action : {ObjectiveActionType::AutoWin, ObjectiveActionType::Win})
        ReportProgress(call, response, action, request.Amount,
                       {Fact(ObjectiveParameterType::Feature, FeatureType::Challenge)});

    response.EventId = request.EventId;
    response.MissionIndex = request.MissionIndex;
    response.NewEventState = mission.Challenge();
}

/// The content may have given a running event other missions since the player began it, and the client passes
/// over states of those that it doesn't know.
void FollowMissions(Call& call) {
    EventsState& states = call.Own<EventsState>();
    for (const auto& event : LiveEvents<MissionEvent>(call)) {
        const auto follow = [&](auto* state) {
            if (!state) return;
            const auto& missions = OrEmpty(event->MissionContainers);
            // Matched by position, with progress left as it is. If the event now has 5 missions
            // and the state 3, the first 3 get their uids anew and none is added.
            const std::size_t count = std::min<std::size_t>(missions.size(), state->MissionStates.size());
            for (std::size_t index = 0; index < count; ++index)
                state->MissionStates[index]->MissionUid =
                    UidOf(missions[index].Mission->MissionDataReference.Reference());
        };
        // The same keys as in EventMission. The lambda is generic because the two kinds of state
        // are different types, and it passes over events that the player hasn't begun.
        if (event->EventType == MissionEventType::ChallengeEvent) {
            follow(states.ChallengeEventStates.FindObject(event->Id()));
        } else {
            follow(states.CharacterEventStates.FindObject(GetTrackingId(event->TrackingId)));
        }
    }
}

}  // namespace

void AddMissionEventCommands(Commands& commands) {
    commands.BeforePlayerState.push_back(FollowMissions);
    commands.Battles.Add(StartEventBattle);
    commands.Battles.Add(EndEventBattle);
    commands.Add(AutoWinEventBattle);
}

}  // namespace StandIn
