/*
 * Opens and renews sessions. `OpenSession` fills in the login response, ties the connection to the
 * account and sends it a session token; with that token the client joins the chat and matchmaking
 * servers through `JoinSession`. Both go through the local `LogIn`, which bumps the account's
 * other connections to the same server. What touches a connection is put off with `Afterwards`,
 * while the account and the response change at once.
 */
#include "stand-in/accounts/Sessions.h"

#include "backend/core/session/SfcToken.h"
#include "backend/game-server/commands/AccountCommands.h"
#include "backend/game-server/session/LoginRequestHelper.h"
#include "backend/game-server/session/LoginWithToken.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/sfc/messages/FrameworkMessages.h"
#include "stand-in/accounts/Tokens.h"
#include "stand-in/world/World.h"

namespace StandIn {

namespace {

constexpr std::int64_t TokenLife = std::chrono::milliseconds(SfcToken::TokenLife).count();
// Counted in average years of 365.2425 days, this is about 4748.15 days. With the week's grace in
// `UpdateUserInfo`, an age of 4742 days passes (4749) and one of 4741 doesn't (4748).
constexpr std::chrono::years AgeOfConsent{13};

void SendToken(Call& call, const std::shared_ptr<Peer>& peer, std::int64_t accountId) {
    // Noted at once, although the push comes later, so `RenewTokens` counts from the moment of
    // signing.
    peer->TokenSentAt = call.Now;
    const GameUpdateToken event{
        SignToken(call, Token::Session, {.AccountId = accountId, .ExpiresAt = call.Now + TokenLife})};
    // The parameters are made now and captured by value, as the event and its token are gone when
    // this runs. The peer is kept alive by its shared pointer.
    call.Afterwards([&world = call.World, peer, parameters = ToValue(event, Dialect::Wire)] {
        world.Push(peer, std::string(GameUpdateToken::Id), *parameters.If<LooseMap>());
    });
}

/// Returns the salt. An account has one connection to each server.
std::string LogIn(Call& call, std::int64_t accountId) {
    for (const auto& earlier : call.PeersOf(accountId, call.From->Server)) {
        // A second login over the same connection must not hang up on itself.
        if (earlier == call.From) continue;
        call.Afterwards([&world = call.World, earlier] {
            world.Push(earlier, std::string(BumpResponse::Id), {});
            earlier->HangUp();
        });
    }
    // The rest of this call acts for the account already; the peer takes on the account and its
    // salt in the step put off below.
    call.AccountId = accountId;
    const std::string salt = Guid::New().ToString();
    call.Afterwards([peer = call.From, accountId, salt] {
        peer->AccountId = accountId;
        peer->Salt = salt;
    });
    return salt;
}

bool RefuseIfBanned(const Call& call, const Account& account, BaseLoginResponse& response) {
    const auto& ban = account.Banned;
    // A ban without an end holds for good. One that ends at 5000 is over when `call.Now` is 5000.
    if (!ban || (ban->End && *ban->End <= call.Now)) return false;
    response.Result = LoginResult::Banned;
    response.BanStartTime = ban->Start;
    response.BanEndTime = ban->End;
    response.BanReason = ban->Reason;
    return true;
}

// The account is compared before the expiry, so an expired token of somebody else is reported as
// invalid, not as expired.
void JoinSession(Call& call, const LoginWithTokenRequest& request, LoginWithTokenResponse& response) {
    using enum LoginWithTokenResponse::ResultKind;
    const auto token = ReadToken(call, Token::Session, request.Token);
    if (!token || token->AccountId != request.AccountId) {
        response.Result = InvalidToken;
    } else if (token->HasExpired(call)) {
        response.Result = ExpiredToken;
    } else {
        response.Salt = LogIn(call, token->AccountId);
    }
}

void UpdateUserInfo(Call& call, const UpdateUserInfoRequest& request, SfcResponse&) {
    Account& account = call.Own<Account>();
    if (request.AccountProgressionLevel) account.ProgressionLevel = *request.AccountProgressionLevel;
    // Without a birth date the age status stays as it was.
    if (!request.AccountBirthDate) return;
    // A few days' grace: calendars differ on how long thirteen years are.
    const TimeSpan age =
        FromUnixTimestamp(call.Now) - FromUnixTimestamp(*request.AccountBirthDate) + std::chrono::days(7);
    account.AgeStatus = age >= AgeOfConsent ? LegislationState::Overage : LegislationState::Underage;
}

}  // namespace

// Counts on `Result` starting out as `Success`. The first check that fails decides the result.
bool AcceptsClient(const Call& call, const LoginParameters& login, BaseLoginResponse& response) {
    if (login.GameKey != call.Settings().GetString("GameKey")) {
        response.Result = LoginResult::GameKeyError;
    } else if (!login.GameVersion.starts_with(call.Settings().GetString("GameVersion") + '.')) {
        response.Result = LoginResult::InvalidVersion;
    } else if (login.ProtocolVersion != LoginRequestHelper::ProtocolVersion) {
        response.Result = LoginResult::ProtocolError;
    }
    return response.Result == LoginResult::Success;
}

void OpenSession(Call& call, Account& account, const LoginParameters& login, BaseLoginResponse& response) {
    // Set before the ban is checked, so that a banned player learns his customer id as well.
    response.CustomerId = account.CustomerId();
    if (RefuseIfBanned(call, account, response)) return;

    response.AccountId = account.Id;
    // Has to be read before the count goes up below, or no account would look new.
    response.NewAccount = account.SessionCount == 0;
    response.Time = call.Now;
    // The response gets the previous login and device, while the account takes on the current
    // ones.
    response.LastLoginDate = std::exchange(account.LastLogin, call.Now);
    response.LastDeviceUid = std::exchange(account.LastDeviceUid, login.DeviceUid);
    response.SessionCount = ++account.SessionCount;
    response.SessionId = call.NextNumber("session");
    response.OnlineOptionsVersion = 1;
    response.AgeStatus = account.AgeStatus;
    response.ProgressionLevel = account.ProgressionLevel;
    response.TotalSpent = account.TotalSpent;
    response.Salt = LogIn(call, account.Id);
    // The account id is passed along because the peer doesn't have it yet; `LogIn` has put that
    // off.
    SendToken(call, call.From, account.Id);
}

void RenewTokens(Call& call) {
    for (const auto& peer : call.World.Peers) {
        // Connections that haven't logged in have account zero and get no token. Renewing at half
        // the life leaves the old token valid for a while, so a client can still join another
        // server with it.
        if (peer->Server == ServerKind::Game && peer->AccountId != 0 &&
            call.Now - peer->TokenSentAt >= TokenLife / 2)
            SendToken(call, peer, peer->AccountId);
    }
}

void AddSessionCommands(Commands& commands) {
    using enum ServerKind;
    // These do nothing but let the client have its answer.
    commands.Add([](Call&, const KeepAliveRequest&, SfcResponse&) {}, {Game, Chat, Matchmaking});
    commands.Add([](Call&, const RateLimiterRequest&, SfcResponse&) {}, {Game, Chat, Matchmaking});
    commands.Add([](Call& call, const TimeRequest&, TimeResponse& response) { response.Time = call.Now; });
    commands.Add(JoinSession, {Chat, Matchmaking});
    commands.Add(UpdateUserInfo);
}

}  // namespace StandIn
