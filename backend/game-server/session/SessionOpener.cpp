/*
 * Opens a session in a fixed order: connect, ask for the time, log in, store account and session,
 * set the salt, and at last retry the critical requests. Each failure leaves by an exception
 * before anything is stored.
 */
#include "backend/game-server/session/SessionOpener.h"

#include "backend/core/session/SessionInformation.h"
#include "backend/game-server/session/BaseLoginResponse.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/sfc/critical/SfcCriticalRetry.h"

namespace OvrinNet {

Task<> SessionOpener::ConnectAsync(SfcRequestPtr login, AddressInformation address) {
    co_await _endpoint->ConnectAsync(address, [self = Ref(this), login] { return self->OpenAsync(login); });
    // Runs only after the connect has finished without an exception.
    co_await _criticalRetry->RetryAsync();
}

Task<> SessionOpener::OpenAsync(SfcRequestPtr login) {
    // Comes before the login; its `TimeRequest` is marked as needing none.
    co_await _time->InitializeAsync();
    const auto response = std::dynamic_pointer_cast<BaseLoginResponse>(co_await _endpoint->SendAsync(login));
    // These two results are tested before the general error, so that they choose their own
    // exception.
    if (response && response->Result == LoginResult::CredentialError)
        throw LoginInternalException("The user credentials are invalid.");
    if (response && response->Result == LoginResult::Banned) throw response->Ban();
    if (login->IsError()) std::rethrow_exception(login->Error());
    // Null means a response of another type. It is tested after the error, so that a real failure
    // is reported first.
    if (!response) throw InvalidCastException("The request is no login.");

    // The optionals dereferenced below were checked by `BaseLoginResponse::IsValid()`.
    _account->Update(response->AccountId);
    _session->Update({
        .NewAccount = response->NewAccount,
        .Time = response->Time,
        .LastLoginDate = response->LastLoginDate,
        .Salt = *response->Salt,
        .CustomerId = *response->CustomerId,
        .OnlineOptionsVersion = response->OnlineOptionsVersion,
        .AgeStatus = response->AgeStatus,
        .ProgressionLevel = response->ProgressionLevel,
        .TotalSpent = response->TotalSpent,
        .LastDeviceUid = *response->LastDeviceUid,
        .SessionCount = response->SessionCount,
        .SessionId = response->SessionId,
    });
    _endpoint->SetSalt(*response->Salt);
}

}  // namespace OvrinNet
