/*
 * Answers the web commands on public names and keeps an index from gamer id to account. A
 * requested alias is first held in `HeldAlias`; `ValidateHeldAlias` then turns it into the real
 * one through `SetAlias`, which picks the tag and moves the index entry. Words within the alias
 * decide whether that happens at once, later or not at all. Until it does, the player keeps his
 * former gamer id.
 */
#include "stand-in/accounts/GamerIds.h"

#include <fmt/format.h>

#include "backend/services/gamer-ids/ChangeGamerIdIconId.h"
#include "backend/services/gamer-ids/GamerIdValidators.h"
#include "backend/services/gamer-ids/GetGamerIdChangeState.h"
#include "backend/services/gamer-ids/GetGamerIds.h"
#include "backend/services/gamer-ids/ReportGamerId.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

using namespace WebServices;

/// Under the gamer id in lower case.
struct GamerIdOwner {
    FieldTable Fields() { return {{"account", AccountId}}; }

    std::int64_t AccountId = 0;
};

// A held alias takes precedence over the one in use, so a player with a valid name is still
// reported as pending or refused while a newer request is held. A template, because the two
// responses have a `State` enum each.
template <class State>
State StateOf(const GamerName& name) {
    if (!name.HeldAlias.empty())
        return ContainsIgnoreCase(name.HeldAlias, "refused") ? State::Refused : State::PendingValidation;
    return name.Alias.empty() ? State::NotFound : State::Validated;
}

void GetOwn(Call& call, const GetGamerIdBody&, GetGamerIdResponse& response) {
    const GamerName& name = call.Own<GamerName>();
    response = {call.AccountId, StateOf<GetGamerIdResponse::State>(name), name.ChangesLeft, name.GamerId(),
                name.IconId};
}

void GetChangeState(Call& call, const GetGamerIdChangeStateBody&, GetGamerIdChangeStateResponse& response) {
    response = {StateOf<GetGamerIdChangeStateResponse::State>(call.Own<GamerName>())};
}

void Change(Call& call, const ChangeGamerIdBody& body, ChangeGamerIdResponse& response) {
    using enum ChangeGamerIdResponse::State;
    GamerName& name = call.Own<GamerName>();
    // The validator throws both for a bad alias and for a lack of changes, so the count tells the
    // two apart afterwards.
    try {
        GamerIdValidators::IsAliasValid(body.alias, name.ChangesLeft);
    } catch (const InvalidDataException&) {
        response = {name.GamerId(), name.ChangesLeft > 0 ? Forbidden : TooManyChanges};
        return;
    }
    // Turned down before anything is stored, so it costs no change and leaves an earlier held
    // alias as it was.
    if (ContainsIgnoreCase(body.alias, "burnt")) {
        response = {name.GamerId(), Burnt};
        return;
    }
    // Judged before validation, which fills in `Alias` and would make a first name look like an
    // update. For a held alias this answer stands, with the bare alias and no tag.
    response = {body.alias, name.Alias.empty() ? Created : Updated};
    name.HeldAlias = body.alias;
    name.IconId = body.accountGamerIdIconId.value_or(name.IconId);
    // The alias stays in `HeldAlias`, where `StateOf` finds it, and the change isn't counted yet.
    // The icon has been taken over already.
    if (ContainsIgnoreCase(body.alias, "refused") || ContainsIgnoreCase(body.alias, "pending")) return;
    ValidateHeldAlias(call);
    // Read again, since the tag exists only after validation: "Ann" has become something like
    // "Ann#0007".
    response.gamerId = name.GamerId();
}

void ChangeIcon(Call& call, const ChangeGamerIdIconIdBody& body, ChangeGamerIdIconIdResponse& response) {
    call.Own<GamerName>().IconId = body.accountGamerIdIconId;
    response.result = ChangeGamerIdIconIdResponse::State::Updated;
}

void GetOthers(Call& call, const GetGamerIdsBody& body, GetGamerIdsResponse& response) {
    for (const std::int64_t account : body.accountIds) {
        // Accounts without a name are left out, so the list can be shorter than the request.
        if (const auto* name = call.Find<GamerName>(account); name && !name->Alias.empty())
            response.list.push_back({name->GamerId(), account, name->IconId});
    }
}

void Report(Call& call, const ReportGamerIdBody& body, ReportGamerIdResponse& response) {
    using enum ReportGamerIdResponse::FailureReasonCode;
    // A gamer id that nobody holds gives no account and so counts as out of date, as does one that
    // has passed to a new name since.
    response.failureReasonCode =
        FindByGamerId(call, body.offenderGamerId) == body.offenderAccountId ? Success : OutOfDate;
}

}  // namespace

void SetAlias(Call& call, std::int64_t accountId, const std::string& alias) {
    GamerName& name = call.Of<GamerName>(accountId);
    // Has to come before the alias and tag change, because the key of the old entry is made from
    // them.
    if (!name.Alias.empty()) call.Remove<GamerIdOwner>(Call::Everybody, ToLower(name.GamerId()));
    name.Alias = alias;
    // The count runs per alias in lower case, so "Ann" and "ann" share it and can't end up under
    // the same key. Number 7 gives "0007"; from 10000 on the tag simply gets longer.
    name.Tag = fmt::format("{:04}", call.NextNumber("tag of " + ToLower(alias)));
    call.Shared<GamerIdOwner>(ToLower(name.GamerId())).AccountId = accountId;
}

void ValidateHeldAlias(Call& call) {
    GamerName& name = call.Own<GamerName>();
    // The exchange clears the held alias, so `StateOf` reports the name as validated from here on.
    SetAlias(call, call.AccountId, std::exchange(name.HeldAlias, {}));
    // A change is paid for here and not on request, so an alias that is refused costs nothing.
    --name.ChangesLeft;
}

std::optional<std::int64_t> FindByGamerId(Call& call, std::string_view gamerId) {
    const auto* owner = call.Find<GamerIdOwner>(Call::Everybody, ToLower(gamerId));
    // Points to the current holder, as `SetAlias` drops the entry of a name that is given up.
    return owner ? std::optional(owner->AccountId) : std::nullopt;
}

void AddGamerIdCommands(Commands& commands) {
    commands.Web.Add<GetGamerId>(GetOwn);
    commands.Web.Add<GetGamerIdChangeState>(GetChangeState);
    commands.Web.Add<ChangeGamerId>(Change);
    commands.Web.Add<ChangeGamerIdIconId>(ChangeIcon);
    commands.Web.Add<GetGamerIds>(GetOthers);
    commands.Web.Add<ReportGamerId>(Report);
}

}  // namespace StandIn
