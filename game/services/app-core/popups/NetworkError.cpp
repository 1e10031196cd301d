/*
 * Sorts a failure into one of the kinds that the player can be told about, and builds the
 * localisation keys for that kind. Bans are picked out first, then a table of tests is searched
 * from the top and the first match decides. What matches nothing is logged and treated as a
 * disconnection. The keys are made from a list of names that has to keep the order of the
 * `NetworkError` enumerators.
 */
#include "game/services/app-core/popups/NetworkError.h"

#include <algorithm>
#include <fmt/format.h>

#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/errors/LoginException.h"
#include "backend/core/tasks/LegacyTask.h"
#include "backend/login/flow/BootstrapException.h"
#include "backend/login/linking/AddCredentialException.h"
#include "backend/login/methods/AuthenticationException.h"
#include "backend/services/manifest/ManifestException.h"
#include "backend/services/status/StatusException.h"
#include "backend/sfc/messages/SfcExceptions.h"
#include "backend/storage/Preferences.h"
#include "backend/transport/SocketException.h"
#include "backend/values/ValueExceptions.h"
#include "data/logging/HvLogger.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace Havrel {
namespace {

using namespace OvrinNet;
using namespace OvrinNet::WebServices;

using FailureTest = bool (*)(const std::exception_ptr&);

// Compares the exact dynamic type, so that a class derived from `DisconnectionException` isn't
// caught here but goes on to the rows below, or to the warning if none of them names it.
bool IsPlainDisconnection(const std::exception_ptr& failure) {
    const auto* const disconnection = FailureAs<DisconnectionException>(failure);
    return disconnection && typeid(*disconnection) == typeid(DisconnectionException);
}

// The first match wins, so where one exception type derives from another, the narrower one has to
// stand above its base.
constexpr auto Known = std::to_array<std::pair<FailureTest, NetworkError>>({
    {IsPlainDisconnection, NetworkError::Disconnect},
    {IsAnyOf<DisconnectionBumpException>, NetworkError::Bump},
    {IsAnyOf<DisconnectionKickException, DisconnectionThirdPartyException, DisconnectionTimeOutException,
             DisconnectionSocketException, SocketException>,
     NetworkError::Disconnect},
    {IsAnyOf<DisconnectionReachabilityException, TaskTimeoutException, StatusConnectivityException>,
     NetworkError::BadConnect},
    {IsAnyOf<ManifestException>, NetworkError::Manifest},
    {IsAnyOf<PreferencesInsufficientSpaceException>, NetworkError::DiskSpace},
    {IsAnyOf<AddCredentialBindingException>, NetworkError::AlreadyAdded},
    {IsAnyOf<StatusSslCertificateException>, NetworkError::SSL},
    {IsAnyOf<AuthenticationInitializationException>, NetworkError::Facebook},
    {IsAnyOf<LoginInternalException, AuthenticationLoginException, StatusFailedException,
             AddCredentialStatusException, AddCredentialAccountSwitchException,
             AddCredentialDisableCredentialsException, AddCredentialRequestException>,
     NetworkError::Login},
});

/// The faults of programs, not of networks.
constexpr FailureTest IsUnexpected =
    IsAnyOf<DisconnectionShutdownException, DisconnectionInternalAccountSwitchException,
            DisconnectionManualAccountSwitchException, LoginInvalidException, LoginUnavailableException,
            StatusConfigurationException, MissingNonOptionalParameterException, TypeMismatchException,
            BootstrapListenerException, BootstrapCoppaException, BootstrapLoginMethodException,
            BootstrapTermsOnlineOptionException, BootstrapTermsUnchangedException,
            AddCredentialInvalidServiceException, RequestInvalidException, RequestInvalidResponseException,
            RequestNotConnectedException, PreferencesException>;

// The enumerator's value is the index: `TempBan` is 1, which with the suffix "DESC" gives
// "IDS_BOOT_ERROR_TEMPBAN_DESC". An enumerator put in the middle without its name here shifts the
// keys of those after it, and one added at the end makes `at` throw.
std::string KeyOf(NetworkError error, std::string_view suffix) {
    static constexpr std::array Names{"PERMBAN",  "TEMPBAN", "MANIFEST", "DISKSPACE",  "ALREADYADDED", "SSL",
                                      "FACEBOOK", "LOGIN",   "BUMP",     "DISCONNECT", "BADCONNECT"};
    return fmt::format("IDS_BOOT_ERROR_{}_{}", Names.at(static_cast<std::size_t>(error)), suffix);
}

}  // namespace

NetworkError NetworkErrorOf(const std::exception_ptr& failure) {
    // Bans stay out of the table because one exception type leads to two kinds, depending on
    // whether `BanEnd` is set.
    if (const auto* const ban = FailureAs<LoginBannedException>(failure))
        return ban->BanEnd ? NetworkError::TempBan : NetworkError::PermBan;
    for (const auto& [matches, error] : Known) {
        if (matches(failure)) return error;
    }
    // `IsUnexpected` changes only the wording of the warning. Both cases end as `Disconnect`.
    HvLogger::LogWarning(
        IsUnexpected(failure)
            ? fmt::format("This exception type should not have occurred: {}.", TypeNameOf(failure))
            : fmt::format("Unhandled exception type: {}.", TypeNameOf(failure)));
    return NetworkError::Disconnect;
}

// Only the two bans have a title of their own. The other kinds share one and differ in their
// descriptions.
std::string TitleKeyOf(NetworkError error) {
    return error == NetworkError::PermBan || error == NetworkError::TempBan ? KeyOf(error, "TITLE")
                                                                            : "IDS_BOOT_ERROR_TITLE";
}

std::string DescriptionKeyOf(NetworkError error) { return KeyOf(error, "DESC"); }

}  // namespace Havrel
