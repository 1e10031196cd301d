/*
 * Holds the checks for the gamer id commands and the hooks through which their answers reach the
 * player's GamerIdInformation. The hooks find that one shared object through the request's
 * services, so observers see a change whichever command caused it. States from the server are
 * mapped to GamerIdState on the way, and values out of range throw instead of being stored.
 */
#include "backend/services/gamer-ids/ChangeGamerId.h"
#include "backend/services/gamer-ids/ChangeGamerIdIconId.h"
#include "backend/services/gamer-ids/GamerIdValidators.h"
#include "backend/services/gamer-ids/GetGamerIdChangeState.h"
#include "backend/services/gamer-ids/GetGamerIds.h"
#include "backend/services/gamer-ids/ReportGamerId.h"
#include "backend/services/rules/CommandRules.h"

namespace OvrinNet::WebServices {
namespace {

using namespace GamerIdValidators;
using ValidatorHelper::Require;

// Gives a reference into the service registered with this request, so the hooks change the shared
// object and not a copy.
GamerIdInformation& Own(const BaseRequest& request) {
    return *GetService<GamerIdInformation>(request.Services);
}

void CheckReport(const ReportGamerIdBody& body) {
    Require(!body.offenderGamerId.empty(), "An offender gamer Id must be provided.");
    // An id left at 0 is refused here too.
    Require(body.offenderAccountId >= 1, "Offender account Id {} must be positive.", body.offenderAccountId);
    Require(!body.category.empty(), "A category must be provided.");
    // Additional info may be left out, but if present it must have text.
    if (!body.additionalInfo) return;
    Require(!body.additionalInfo->empty(), "An additional info can be null but can't be empty.");
    // Counts UTF-16 units, so a character outside the basic plane, such as an emoji, counts as
    // two.
    Require(Utf16Length(*body.additionalInfo) <= MaxAddInfoCharacters,
            "The additional info must have {} characters maximum.", MaxAddInfoCharacters);
}

}  // namespace

void AddGamerIdRules(CommandRules& rules) {
    // The remaining tries are read when the check runs, not when it is registered, so a recent
    // change counts. IsAliasValid throws by itself and needs no Require.
    rules.Check<ChangeGamerIdBody>(
        [&rules](const auto& body) { IsAliasValid(body.alias, rules.OwnGamerId().RemainingTries()); });
    rules.Check<ChangeGamerIdIconIdBody>([](const auto& body) {
        const int icon = body.accountGamerIdIconId;
        Require(icon >= MinIconIdRange && icon <= MaxIconIdRange, "Icon Id {} must be between {} and {}.",
                icon, MinIconIdRange, MaxIconIdRange);
    });
    rules.Check<GetGamerIdsBody>([&rules](const auto& body) {
        // An empty list passes this test and the next.
        Require(std::ranges::count(body.accountIds, rules.OwnAccountId()) == 0,
                "Account Id list cannot contain the current user's account Id.");
        Require(body.accountIds.size() <= MaxAccountIds,
                "Account Id list cannot have more than than {} items.", MaxAccountIds);
    });
    rules.Check<ReportGamerIdBody>(CheckReport);
}

void GetGamerId::OnResponseReceived() {
    const GetGamerIdResponse& own = *Payload->data;
    // ToGamerIdState throws on an unknown state while the arguments are being evaluated, so in
    // that case nothing is updated.
    Own(*this).Update(own.validatedGamerId, ToGamerIdState(own.latestAliasChangeStatus),
                      own.accountGamerIdIconId, own.nbUpdateRemaining);
}

void GetGamerIdChangeState::OnResponseReceived() {
    using enum GetGamerIdChangeStateResponse::State;
    switch (Payload->data->currentAccountGamerIdChangeState) {
        // No change found is treated like one still waiting for validation.
        case NotFound:
        case PendingValidation:
            return Own(*this).UpdateStatus(GamerIdState::PendingValidation);
        case Validated:
            // An accepted change uses up a try: 3 becomes 2. The subtraction yields an int, hence
            // the cast. The count goes first, so an observer of the Validated status already reads
            // the lowered number.
            Own(*this).UpdateRemainingTries(static_cast<std::int16_t>(Own(*this).RemainingTries() - 1));
            return Own(*this).UpdateStatus(GamerIdState::Validated);
        case Refused:
            return Own(*this).UpdateStatus(GamerIdState::Refused);
    }
    // Reached only by a value that matches none of the enumerators.
    throw ArgumentOutOfRangeException("state");
}

// The status is passed as absent and keeps its value until the answer; an icon missing from the
// body is left alone as well.
void ChangeGamerId::OnSending() { Own(*this).Update(Body.alias, {}, Body.accountGamerIdIconId); }

void ChangeGamerId::OnResponseReceived() {
    using enum ChangeGamerIdResponse::State;
    // Binds by declaration order, so adding or moving a member of ChangeGamerIdResponse means
    // changing this line.
    const auto& [gamerId, result] = *Payload->data;
    // Tested before anything is stored, so an unknown result leaves the shown data as it was.
    if (result < Created || result > TooManyAliasRefused) throw ArgumentOutOfRangeException("result");
    // The other four results, TooManyChanges, Burnt, Forbidden and TooManyAliasRefused, become
    // Refused.
    const bool isPending = result == Created || result == Updated || result == OtherChangePending;
    // The id from the answer replaces the alias shown since sending. Icon and remaining tries
    // aren't part of this answer and stay.
    Own(*this).Update(gamerId, isPending ? GamerIdState::PendingValidation : GamerIdState::Refused);
}

void ChangeGamerIdIconId::OnSending() { Own(*this).UpdateIconId(Body.accountGamerIdIconId); }

}  // namespace OvrinNet::WebServices
