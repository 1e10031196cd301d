/*
 * Runs the commands that start, end and restart a battle and that use items in it. A start or end
 * goes to the handler for its type of request, then to the listeners, and gaps in the answer are
 * filled here. The commands are tied together by the player's LastBattle: a start replaces it, an
 * end closes it and keeps the answer, and a restart begins again with the request it holds.
 */
#include "stand-in/battles/Battles.h"

#include "data/BattleConfig.h"
#include "data/BattleItemResource.h"
#include "data/BattleSessionRestartRequest.h"
#include "data/BattleSessionRestartResponse.h"
#include "data/BattleSessionState.h"
#include "data/BattleUseBattleItemRequest.h"
#include "data/BattleUseBattleItemResponse.h"
#include "data/RosterState.h"
#include "data/database/IDatabaseService.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/Objective.h"

namespace StandIn {
namespace {

/// A player's latest battle.
struct LastBattle {
    FieldTable Fields() {
        return {{"start", Start}, {"end", End}, {"answer", Answer}, {"untold", HasUntoldProgress}};
    }
    bool IsOpen() const { return Start && End.empty(); }

    std::shared_ptr<const BattleStartRequest> Start;
    // As they went over the wire, for a client that has missed the answer.
    std::string End;
    std::string Answer;
    /// What its energy has counted for: the answer to a restart has no room for that.
    bool HasUntoldProgress = false;
};

template <class Request>
std::shared_ptr<const Request> Read(std::string_view json) {
    auto request = TirroSerializerInterop::ReadJson<std::shared_ptr<const Request>>(json);
    Require(request != nullptr, "FailedToDeserializeInput");
    return request;
}

template <class Request, class Response>
std::shared_ptr<Response> Answer(const BattleCommands::Step<Request, Response>& step, Call& call,
                                 const Request& request) {
    // For a polymorphic class, the typeid of a reference gives the dynamic type, so a request read
    // as BattleStartRequest finds the handler of its derived kind. A kind without a handler is
    // refused.
    const auto kind = step.Kinds.find(typeid(request));
    Require(kind != step.Kinds.end(), "UnsupportedBattleType");
    return kind->second(call, request);
}

void TellOfRestart(Call& call, ObjectiveResponse& response) {
    // The exchange clears the mark, so the progress is told in one answer and not again.
    if (!std::exchange(call.Own<LastBattle>().HasUntoldProgress, false)) return;
    for (const Objective& objective : AllObjectives(call)) {
        if (objective.Task.ActionType == ObjectiveActionType::SpendResource) objective.NoteIn(response);
    }
}

std::shared_ptr<BattleSessionState> NewSession(const Call& call) {
    const auto session = std::make_shared<BattleSessionState>();
    session->DefeatSuggestions = call.Design().GetConfig<BattleConfig>()->DefeatSuggestions;
    return session;
}

std::shared_ptr<const BattleStartResponse> Start(const BattleCommands& battles, Call& call,
                                                 std::shared_ptr<const BattleStartRequest> request) {
    const auto response = Answer(battles.Starts, call, *request);
    if (!response->BattleSession) response->BattleSession = NewSession(call);
    for (const auto& listener : battles.OnStarted)
        listener(call, *request, *response);
    // Before the assignment below, which would reset the mark and lose what a restart has left
    // untold.
    TellOfRestart(call, *response);
    call.Own<LastBattle>() = {std::move(request)};
    return response;
}

std::string End(const BattleCommands& battles, Call& call, std::string_view json) {
    LastBattle& battle = call.Own<LastBattle>();
    const auto request = Read<BattleEndRequest>(json);
    // A client that repeats its end gets the same answer, without the handlers running twice. This
    // has to precede the check for an open battle, which a finished one fails.
    if (battle.End == json) return battle.Answer;
    Require(battle.IsOpen(), "FailedToFindState");

    const auto response = Answer(battles.Ends, call, *request);
    for (const auto& listener : battles.OnEnded)
        listener(call, *request, *response);
    TellOfRestart(call, *response);
    if (!response->BattleSession) response->BattleSession = NewSession(call);
    if (!response->RosterState) response->RosterState = Snapshot<RosterState>(call);
    // Closes the battle last, so an end that a handler refuses does not get as far as this.
    battle.End = json;
    battle.Answer = TirroSerializerInterop::WriteJson(std::shared_ptr<const BattleEndResponse>(response));
    return battle.Answer;
}

std::string Restart(const BattleCommands& battles, Call& call, std::string_view json) {
    // Read to refuse malformed text. The battle to repeat comes from the record, whether or not it
    // has ended.
    Read<BattleSessionRestartRequest>(json);
    const auto last = LastBattleStart(call);
    Require(last != nullptr, "CantStartBattle");
    const auto started = Start(battles, call, last);
    // Set after Start, which has just replaced the record.
    call.Own<LastBattle>().HasUntoldProgress = started->ObjectivesChangesPayload != nullptr;

    BattleSessionRestartResponse response;
    response.DeltaResources = started->DeltaResources;
    response.NewResourceAmounts = started->NewResourceAmounts;
    response.BattleSession = started->BattleSession;
    return ToDocumentText(response);
}

void UseBattleItem(Call& call, const BattleUseBattleItemRequest& request,
                   BattleUseBattleItemResponse& response) {
    Require(call.Own<LastBattle>().IsOpen(), "FailedToFindState");
    // The amount must be positive, so that spending cannot turn into a gain, and the lookup as
    // BattleItemResource keeps other resources from being spent here.
    Require(request.Amount > 0 && call.Design().Get<BattleItemResource>(request.BattleItemUid),
            "InvalidResources");
    Wallet wallet(call, response);
    wallet.Spend(request.BattleItemUid, request.Amount);
    response.BattleItemUid = request.BattleItemUid;
    response.NewAmount = wallet.Amount(request.BattleItemUid);
}

}  // namespace

std::shared_ptr<const BattleStartRequest> LastBattleStart(Call& call) { return call.Own<LastBattle>().Start; }

void AddBattleCommands(Commands& commands) {
    // Captured by reference, so handlers and listeners added later count too, but Commands must
    // stay in place as long as these are called.
    const BattleCommands& battles = commands.Battles;
    commands.AddText<BattleStartRequest>([&battles](Call& call, std::string_view json) {
        return TirroSerializerInterop::WriteJson(Start(battles, call, Read<BattleStartRequest>(json)));
    });
    commands.AddText<BattleEndRequest>(std::bind_front(End, std::cref(battles)));
    commands.AddText<BattleSessionRestartRequest>(std::bind_front(Restart, std::cref(battles)));
    commands.Add(UseBattleItem);
}

}  // namespace StandIn
