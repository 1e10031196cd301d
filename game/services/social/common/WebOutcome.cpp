/*
 * Sorts finished web requests into done, refused by the server and failed without such an answer,
 * and translates that for reports.
 */
#include "game/services/social/common/WebOutcome.h"

#include "backend/services/rules/HttpResponseException.h"

namespace Havrel {

WebOutcome OutcomeOf(const WebServices::BaseRequest& request) {
    if (request.Continue()) return WebOutcome::Done;
    if (!request.IsError()) return WebOutcome::Failed;
    try {
        // Rethrown only to tell by its type whether the server has answered with a refusal.
        std::rethrow_exception(request.Error());
    } catch (const WebServices::HttpResponseException&) {
        return WebOutcome::Refused;
    } catch (const std::exception&) {
        return WebOutcome::Failed;
    }
}

ReportOutcome ReportOutcomeOf(const WebServices::BaseRequest& request) {
    const WebOutcome outcome = OutcomeOf(request);
    if (outcome == WebOutcome::Failed) return ReportOutcome::Unreachable;
    return outcome == WebOutcome::Done ? ReportOutcome::Accepted : ReportOutcome::Refused;
}

}  // namespace Havrel
