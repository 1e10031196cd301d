/*
 * Turns proofs of identity into accounts. Each kind of proof has a `Prove` overload that yields a
 * `Credential` or nothing, and the `LogIn` and `AddCredential` templates build on that: the first
 * finds or makes the account and opens a session, the second links the credential to the caller's
 * account. Other handlers list the linked credentials over the game server or the web. Two kinds
 * of short-lived signed token tie a web request to a command on the game server: the login cookie
 * and the uuid for reading credentials.
 */
#include "stand-in/accounts/Logins.h"

#include "backend/login/kits/ScriptedKits.h"
#include "backend/login/messages/AddCredentialRequest.h"
#include "backend/login/messages/LoginRequest.h"
#include "backend/login/proofs/LoginCookieHelper.h"
#include "backend/login/proofs/TokenMask.h"
#include "backend/services/account/AccountCredentialInfosRequest.h"
#include "backend/services/account/AccountCredentialsRequest.h"
#include "data/PublicPlayerState.h"
#include "stand-in/accounts/Credentials.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/accounts/Sessions.h"
#include "stand-in/accounts/Tokens.h"
#include "stand-in/platform/Storage.h"
#include "stand-in/world/World.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

using namespace WebServices;
using Proven = std::optional<Credential>;

// The purpose is part of a token's signature, so a cookie can't be used as a credentials uuid or
// the other way round. Signing and reading have to name the same one.
constexpr std::string_view CookiePurpose = "login-cookie";
constexpr std::string_view CredentialsPurpose = "credentials";
// In milliseconds, as `call.Now` is, which makes it one minute.
constexpr std::int64_t OneTimeLife = 60'000;

// Nothing is looked up: the expected token is worked out from the user's id, masked with the
// client's settings as the client does it, and compared. A missing id or token arrives here as an
// empty string, and an empty id proves nobody.
Proven IfMasked(Call& call, CredentialKind kind, const std::string& user, const std::string& masked) {
    if (user.empty() || masked != TokenMask(call.Settings()).ToMask(ScriptedTokenOf(user)))
        return std::nullopt;
    return Credential{kind, user};
}

Proven ProveSocial(Call& call, const std::optional<std::string>& user,
                   const std::optional<std::string>& masked, const std::optional<std::string>& cookie) {
    // A cookie, when there is one, decides alone. If it is invalid or expired the login fails,
    // even if a good token came along with it.
    if (!cookie) return IfMasked(call, CredentialKind::Facebook, OrEmpty(user), OrEmpty(masked));
    const auto token = ReadToken(call, CookiePurpose, *cookie);
    if (!token || token->HasExpired(call)) return std::nullopt;
    // The id comes from the signed cookie, not from the `user` in the request.
    return Credential{CredentialKind::Facebook, token->Subject};
}

// A guest who isn't known yet is accepted with the key that he brings. `LinkCredential` then
// stores that key, and later logins under the same name have to bring it again.
Proven Prove(Call& call, const VisitorProof& proof) {
    const Credential* known = FindCredential(call, CredentialKind::Visitor, proof.Name);
    if (proof.Name.empty() || proof.SecretKey.empty() || (known && known->Secret != proof.SecretKey))
        return std::nullopt;
    return Credential{CredentialKind::Visitor, proof.Name, proof.SecretKey};
}

Proven Prove(Call& call, const FacebookProof& proof) {
    return ProveSocial(call, proof.ProviderId, proof.AccessToken, proof.Uuid);
}

Proven Prove(Call& call, const LimitedFacebookProof& proof) {
    return ProveSocial(call, proof.ProviderId, proof.AuthenticationToken, proof.Uuid);
}

Proven Prove(Call& call, const GoogleProof& proof) {
    return IfMasked(call, CredentialKind::Google, proof.ProviderId, proof.AccessToken);
}

Proven Prove(Call& call, const GameCenterProof& proof) {
    return IfMasked(call, CredentialKind::GameCenter, proof.GameCenterPlayerId, proof.Signature);
}

// Either token will do: the identity token from a fresh sign-in, or the refresh token that an
// earlier answer gave him. The refresh token goes into the credential's secret, from where the
// handlers copy it into their response.
Proven Prove(Call&, const AppleProof& proof) {
    const std::string refreshToken = "refresh-" + ScriptedTokenOf(proof.UserId);
    if (proof.IdentityToken != ScriptedTokenOf(proof.UserId) && proof.RefreshToken != refreshToken)
        return std::nullopt;
    return Credential{CredentialKind::Apple, proof.UserId, refreshToken};
}

// The request is also its own proof, and the cast to `TProof` picks the `Prove` overload. A
// refused client leaves with the result that `AcceptsClient` has set, before any credential is
// looked at or account made.
template <class TProof, class Response>
void LogIn(Call& call, const LoginRequest<TProof, Response>& request, Response& response) {
    if (!AcceptsClient(call, request, response)) return;
    const Proven user = Prove(call, static_cast<const TProof&>(request));
    if (!user) {
        response.Result = LoginResult::CredentialError;
        return;
    }
    const Credential* known = FindCredential(call, user->Kind, user->Id);
    Account& account = known ? call.Of<Account>(known->AccountId) : CreateAccount(call);
    // Without this link the next login with the same proof would make yet another account.
    if (!known) LinkCredential(call, account.Id, *user);
    // Compiled in only where the response type has such a field, so one template serves the
    // methods with and without a refresh token.
    if constexpr (requires { response.RefreshToken; }) response.RefreshToken = user->Secret;
    OpenSession(call, account, request, response);
}

/// For the choice between two accounts that claim the same sign-in.
void Summarize(Call& call, std::int64_t accountId) {
    // The level index counts from zero and the summary from one: index 4 is shown as level 5.
    SetCommonStorage(call, accountId, "mlsi",
                     {{"gi", call.Of<GamerName>(accountId).GamerId()},
                      {"lvl", call.Of<PublicPlayerState>(accountId).LastClaimedLevelIndex + 1},
                      {"ck", call.Of<Account>(accountId).CustomerId()}});
}

// On success the result keeps its initial value; just the failures set one.
template <class TProof, class Response>
void AddCredential(Call& call, const AddCredentialRequest<TProof, Response>& request, Response& response) {
    const Proven user = Prove(call, static_cast<const TProof&>(request));
    if (!user) {
        response.Result = CredentialResult::ThirdPartyFailed;
        return;
    }
    if constexpr (requires { response.RefreshToken; }) response.RefreshToken = user->Secret;
    // Asked before the credential's owner is looked up. An account that has Google id "a" and
    // tries to add "b" gets `AlreadyAdded`, even if "b" belongs to somebody else. Adding "a" once
    // more ends here too.
    if (std::ranges::count(CredentialsOf(call, call.AccountId), user->Kind, &Credential::Kind) > 0) {
        response.Result = CredentialResult::AlreadyAdded;
    } else if (const Credential* known = FindCredential(call, user->Kind, user->Id)) {
        response.Result = CredentialResult::AlreadyUsed;
        response.OtherAccountId = known->AccountId;
        // Both accounts are summarized, so that the player can compare his current one with the
        // one that holds the sign-in.
        Summarize(call, call.AccountId);
        Summarize(call, known->AccountId);
    } else {
        LinkCredential(call, call.AccountId, *user);
    }
}

void GetCredentials(Call& call, const GetCredentialsRequest&, GetCredentialsResponse& response) {
    using enum CredentialKind;
    // The names are bound by position, so they have to follow the order and number of the fields
    // in `Credential`. With at most one credential of each kind, no field of the response is
    // written twice.
    for (const auto& [kind, id, secret, account] : CredentialsOf(call, call.AccountId)) {
        if (kind == Visitor) response.VisitorCredential = {id, secret};
        if (kind == Facebook) response.FacebookCredential = {id};
        if (kind == Google) response.GoogleCredential = {id};
        if (kind == GameCenter) response.GameCenterCredential = {id};
        if (kind == Apple) response.AppleCredential = {id, secret};
    }
}

// The uuid is a signed token and isn't stored. The client hands it to `GetCredentialsOverTheWeb`,
// which reads the account and expiry back out of it.
void GetCredentialsUuid(Call& call, const GetCredentialsUuidRequest&, GetCredentialsUuidResponse& response) {
    response.Uuid = SignToken(call, CredentialsPurpose,
                              {.AccountId = call.AccountId, .ExpiresAt = call.Now + OneTimeLife});
}

void GetCredentialsOverTheWeb(Call& call, const AccountCredentialsBody& body,
                              AccountCredentialsResponse& response) {
    using enum CredentialKind;
    const auto token = ReadToken(call, CredentialsPurpose, body.uuid);
    // The token's account has to be the caller's own, so a uuid made for another player is turned
    // down like an expired one.
    Require(token && token->AccountId == call.AccountId && !token->HasExpired(call), "InvalidUuid");
    for (const auto& [kind, id, secret, account] : CredentialsOf(call, call.AccountId)) {
        if (kind == Visitor) response.visitor = {id, secret};
        if (kind == Facebook) response.social = {id};
        if (kind == Google) response.gPlay = {id};
        if (kind == GameCenter) response.gameCenter = {id};
        if (kind == Apple) response.signInApple = {id, secret};
    }
}

/// The ids of the kinds that the keys name, in the game server's words or the web services'.
OrderedDictionary<std::string, std::string> InfoOf(Call& call, std::int64_t accountId,
                                                   const std::vector<std::string>& keys) {
    using enum CredentialKind;
    // Both spellings lead to the same kind, so "gi" and "gPlayId" each find the Google id. Guest
    // names and Facebook ids have no key here and are therefore not given out.
    static const OrderedDictionary<std::string, CredentialKind> kinds{
        {"cp", GameCenter}, {"gameCenterId", GameCenter}, {"gi", Google}, {"gPlayId", Google},
        {"su", Apple},      {"signInAppleId", Apple}};
    OrderedDictionary<std::string, std::string> info;
    for (const Credential& credential : CredentialsOf(call, accountId)) {
        for (const std::string& key : keys) {
            // The id is filed under the key as it was asked for. A key that isn't in the table
            // matches no credential and drops out.
            if (kinds.TryGet(key) == credential.Kind) info.Set(key, credential.Id);
        }
    }
    return info;
}

void GetInfo(Call& call, const CredentialInfoAccountsRequest& request,
             CredentialInfoAccountsResponse& response) {
    for (const std::int64_t account : request.AccountIds) {
        // Accounts with nothing to tell are left out of the answer. The detour over JSON turns the
        // ordered dictionary into the loose map that this response carries.
        if (const auto info = InfoOf(call, account, request.CredentialInfoKeys); !info.empty())
            response.CredentialInfo.push_back({account, FromJsonValue<LooseMap>(ToJsonValue(info))});
    }
}

void GetInfoOverTheWeb(Call& call, const AccountCredentialInfosBody& body,
                       AccountCredentialInfosResponse& response) {
    for (const std::int64_t account : body.accountIds) {
        if (auto info = InfoOf(call, account, body.infoKeys); !info.empty())
            response.credentialInfo.push_back({account, std::move(info)});
    }
}

/// It is asked before there is a session, so nothing signs it.
WebAnswer GiveCookie(Call& call, const WebAsk& ask) {
    const auto [user, token] = FromJsonValue<SocialNetworkDataRequest>(ParseJson(ask.Body));
    // The plain token is compared here, while the proofs in login requests carry it masked.
    if (user.empty() || token != ScriptedTokenOf(user)) return {403};
    // The cookie names the user as its subject and leaves the account at zero, since he may not
    // have one yet. `ProveSocial` takes the Facebook id from there.
    const SocialNetworkDataResponse cookie{
        SignToken(call, CookiePurpose, {.Subject = user, .ExpiresAt = call.Now + OneTimeLife})};
    return WebAnswer::Json(ToJsonValue(Payload<SocialNetworkDataResponse>{{.uri = ask.Path}, cookie}));
}

// Registers a login and an `AddCredential` handler for each proof in the list. A new proof type
// needs a `Prove` overload before it can be added.
template <class... Proofs>
void AddPlainMethods(Commands& commands) {
    (commands.Add(LogIn<Proofs, BaseLoginResponse>), ...);
    (commands.Add(AddCredential<Proofs, AddCredentialBaseResponse>), ...);
}

}  // namespace

void AddLoginCommands(Commands& commands) {
    AddPlainMethods<VisitorProof, FacebookProof, LimitedFacebookProof, GoogleProof, GameCenterProof>(
        commands);
    // Apple is registered apart because its answers have types of their own.
    commands.Add(LogIn<AppleProof, LoginAppleResponse>);
    commands.Add(AddCredential<AppleProof, AddCredentialAppleResponse>);

    commands.Add(GetCredentials);
    commands.Add(GetCredentialsUuid);
    commands.Add(GetInfo);
    commands.Add([](Call& call, const DisableAllCredentialsRequest&, SfcResponse&) {
        // The account itself stays. As its credentials are now unknown, a later login with one of
        // them makes a new account.
        RemoveCredentials(call, call.AccountId);
    });

    commands.Web.Add<AccountCredentialsRequest>(GetCredentialsOverTheWeb);
    commands.Web.Add<AccountCredentialInfosRequest>(GetInfoOverTheWeb);
    commands.Web.AddRoute({"socialNetworkData", "/outsideservices/command/socialNetworkData", GiveCookie});
}

}  // namespace StandIn
