/*
 * Checks how a failure becomes something to show and to report. A table pairs exceptions with the
 * key of their description and the warnings they must leave, and a second test looks at the
 * identifiers, codes and messages of HvNetworkError.
 */
#include <gmock/gmock.h>

#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/errors/LoginException.h"
#include "backend/services/status/StatusException.h"
#include "backend/storage/Preferences.h"
#include "game/services/app-core/popups/NetworkError.h"
#include "game/services/app-core/server/HvNetworkError.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

using namespace OvrinNet;

TEST(NetworkError, TheMostSpecificClassOfAFailureDecides) {
    struct Case {
        std::exception_ptr Failure;
        std::string Key;
        // A row without warnings demands that none are reported, since the lists are compared
        // whole.
        std::vector<std::string> Warnings{};
    };
    // Takes the failure by value with its own type, so the pointer holds the most specific class
    // and not a base of it.
    const auto of = [](auto failure) { return std::make_exception_ptr(failure); };
    const Case cases[] = {
        {of(DisconnectionException()), "DISCONNECT"},
        {of(DisconnectionReachabilityException()), "BADCONNECT"},
        {of(DisconnectionShutdownException()),
         "DISCONNECT",
         {"This exception type should not have occurred: DisconnectionShutdownException."}},
        {of(PreferencesInsufficientSpaceException()), "DISKSPACE"},
        {of(PreferencesException(nullptr)),
         "DISCONNECT",
         {"This exception type should not have occurred: PreferencesException."}},
        {of(LoginBannedException({}, DateTime(), "", "")), "TEMPBAN"},
        {of(LoginBannedException({}, std::nullopt, "", "")), "PERMBAN"},
        {of(WebServices::StatusFailedException(500)), "LOGIN"},
        {of(OverflowException("")), "DISCONNECT", {"Unhandled exception type: OverflowException."}},
    };
    RecordedReports reports;
    for (const Case& each : cases) {
        SCOPED_TRACE(Describe(each.Failure));
        EXPECT_EQ(DescriptionKeyOf(NetworkErrorOf(each.Failure)), "IDS_BOOT_ERROR_" + each.Key + "_DESC");
        // Take also empties the record, so each row sees just its own warnings.
        EXPECT_EQ(reports.Take(), each.Warnings);
    }
}

TEST(HvNetworkError, HasACodeThatNamesItsCauseToo) {
    const auto late =
        std::make_shared<RequestError>(RequestError::Origin{}, RequestErrorReason::Timeout, "late");
    const HvNetworkError unanswered = HvNetworkError::Unanswered(late);
    EXPECT_EQ(unanswered.GetIdentifier(true), "Game_HvNetworkError_Request_Timeout");
    // Compares addresses: the cause must be the very same object and not a copy.
    EXPECT_EQ(&unanswered.GetBaseError(), late.get());
    EXPECT_EQ(HvNetworkError::NotUnique().GetErrorCode(true), "G2021-2");
    EXPECT_EQ(HvNetworkError::Refused("Closed").Message, "Response error of type 'Closed' received.");
}

}  // namespace
}  // namespace Havrel
