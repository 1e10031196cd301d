/*
 * Lists the services of logging in, each with what it needs and, for some, the interface it stands
 * for or the condition it depends on. An authenticator feeds a login service, and that, with the
 * common `LoginContext`, feeds a login method. `Visitor` differs, as its login service rests on
 * `LoginVisitorHelper` and `Preferences` and no authenticator. The gates `Coppa`, `Gdpr` and
 * `TermsOfService` are needed by `Bootstrap`, which `LoginContext` reaches through `IBootstrap`.
 * `CurrentLogin` gathers the five login services once more, for `SfcConnectionService` and
 * `LoopCongregate`.
 */
#include "backend/login/LoginServices.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/information/IPlatformInformation.h"
#include "backend/core/information/LegislationInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/runtime/HostObject.h"
#include "backend/core/runtime/LifeCycleManager.h"
#include "backend/core/services/Condition.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/core/tasks/PostLoginTasks.h"
#include "backend/game-server/IGameServer.h"
#include "backend/game-server/session/LoginRequestHelper.h"
#include "backend/game-server/session/SessionOpener.h"
#include "backend/game-server/session/SfcTokenController.h"
#include "backend/http/dispatch/RequestDispatcher.h"
#include "backend/login/connectors/AppleTirro1Authenticator.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/connectors/GameCenterTirro1Authenticator.h"
#include "backend/login/connectors/GoogleTirro1Authenticator.h"
#include "backend/login/flow/Bootstrap.h"
#include "backend/login/flow/LoginPreferences.h"
#include "backend/login/gates/Legislation.h"
#include "backend/login/handoff/GoToSameServer.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/login/methods/LoginContext.h"
#include "backend/login/methods/LoginMethods.h"
#include "backend/login/privacy/DummyDataPrivacy.h"
#include "backend/login/privacy/OstrelDataPrivacy.h"
#include "backend/login/proofs/LoginCookieHelper.h"
#include "backend/login/proofs/LoginServiceVisitor.h"
#include "backend/login/proofs/LoginVisitorHelper.h"
#include "backend/login/proofs/OutsideProofSources.h"
#include "backend/login/proofs/TokenMask.h"
#include "backend/login/rating/AndroidRateAppManager.h"
#include "backend/login/reconnection/LoopCongregate.h"
#include "backend/login/reconnection/SfcConnectionService.h"
#include "backend/services/manifest/Manifest.h"
#include "backend/services/status/Status.h"
#include "backend/sfc/SfcEndpoint.h"

namespace OvrinNet {

// Returns the definitions by value, built anew on each call. In `ServiceOf` the first type is the
// service and the others are what it needs, the same that `Needs` spells out after `Service`.
// `Optional` marks a need that may stay unmet, as with `GameCenterBridge`. The needs must not form
// a circle: `LoginContext` and `GoToSameServer` need `IBootstrap`, so `Bootstrap` can't come to
// need either of them, nor a login method, which would lead back through `LoginContext`.
// `Preferences` and `IGameServer` are needed but not defined by this list, so it can't stand on
// its own.
std::vector<ServiceDefinition> LoginServices() {
    using namespace WebServices;
    // Conditions have to agree along the chain of needs. `IDataPrivacy` has two entries with
    // opposite conditions, so that `LegislationContext`, which has no condition, finds one either
    // way. `CurrentLogin` has no condition either and needs all five login services, so these and
    // their authenticators carry none. Among the login methods, `Visitor`, `Facebook`,
    // `GameCenter` and `Apple` are tied to `Condition::Ostrel`; where it doesn't hold, `Google` is
    // the one left. Where `As` names an interface, a service can need that and not the class:
    // `LoginContext` names `IBootstrap`, so another implementation could take the place of
    // `Bootstrap`.
    return {
        // Connectors
        ServiceOf<FacebookTirro1Authenticator, DisabledServices, Optional<ISocialNetworkKit>>(),
        ServiceOf<GoogleTirro1Authenticator, BuildInformation, Optional<IGameServicesKit>>(),
        ServiceOf<GameCenterTirro1Authenticator, IPlatformInformation, Optional<GameCenterBridge>>(),
        ServiceOf<AppleTirro1Authenticator, BuildInformation, Configuration, IPlatformInformation,
                  Preferences, Optional<AppleBridge>>(),

        // Proofs
        ServiceOf<CredentialSecurity, DisabledServices>(),
        ServiceOf<TokenMask, Configuration>(),
        ServiceOf<LoginVisitorHelper, Configuration>(),
        ServiceOf<LoginCookieHelper, CredentialSecurity, NetworkInformation, NetworkBehaviorInformation,
                  IHttpProtocol>(),
        ServiceOf<LoginServiceVisitor, LoginVisitorHelper, Preferences>(),
        ServiceOf<LoginServiceFacebook, FacebookTirro1Authenticator, TokenMask, LoginCookieHelper>(),
        ServiceOf<LoginServiceGoogle, GoogleTirro1Authenticator, TokenMask>(),
        ServiceOf<LoginServiceGameCenter, GameCenterTirro1Authenticator, TokenMask>(),
        ServiceOf<LoginServiceApple, AppleTirro1Authenticator>(),

        // Gates
        Service<OstrelDataPrivacy>()
            .As<IDataPrivacy>()
            .Needs<IHttpProtocol, Preferences, LifeCycleManager, IDeviceInformation, LegislationInformation,
                   BuildInformation, Configuration>()
            .OnlyIf(Condition::OstrelPlayer),
        Service<DummyDataPrivacy>().As<IDataPrivacy>().OnlyIf(Condition::NotOstrelPlayer),
        ServiceOf<LegislationContext, Preferences, StatusInfo, IDataPrivacy, DisabledServices,
                  SessionInformation, TirroTime, IGameServer>(),
        ServiceOf<Coppa, LegislationContext>(),
        ServiceOf<Gdpr, LegislationContext>(),
        ServiceOf<TermsOfService, Preferences>(),

        // The flow
        ServiceOf<LoginPreferences, Preferences>().As<ILoginPreferences>(),
        ServiceOf<CredentialManager, Preferences, SfcEndpoint, IGameServer, CredentialSecurity>(),
        ServiceOf<Bootstrap, CacheLibrary, Connectivity, IDeviceInformation, IGameServer, LoginPreferences,
                  SfcTokenController, SfcToken, CredentialManager, Coppa, Gdpr, Status, StatusInfo,
                  ManifestFactory, TermsOfService, PostLoginTasks, FacebookTirro1Authenticator,
                  RequestDispatcher>()
            .As<IBootstrap>(),

        // Methods
        ServiceOf<LoginContext, IBootstrap, IGameServer, SfcEndpoint, Connectivity, LoginRequestHelper,
                  NetworkInformation, Status, StatusInfo, CredentialManager, CredentialSecurity, Coppa,
                  Gdpr>(),
        ServiceOf<Visitor, LoginContext, LoginServiceVisitor>().OnlyIf(Condition::Ostrel),
        ServiceOf<Facebook, LoginContext, LoginServiceFacebook, FacebookTirro1Authenticator>().OnlyIf(
            Condition::Ostrel),
        ServiceOf<Google, LoginContext, LoginServiceGoogle, GoogleTirro1Authenticator>(),
        ServiceOf<GameCenter, LoginContext, LoginServiceGameCenter, GameCenterTirro1Authenticator>().OnlyIf(
            Condition::Ostrel),
        ServiceOf<Apple, LoginContext, LoginServiceApple, AppleTirro1Authenticator>().OnlyIf(
            Condition::Ostrel),

        // Logging in again
        ServiceOf<CurrentLogin, LoginServiceApple, LoginServiceFacebook, LoginServiceGameCenter,
                  LoginServiceGoogle, LoginServiceVisitor, LoginRequestHelper>(),
        Service<SfcConnectionService>()
            .As<ISfcConnectionService>()
            .Needs<CurrentLogin, NetworkInformation, SessionOpener>()
            .WithPriority(1),
        ServiceOf<LoopCongregate, CurrentLogin, IGameServer, SfcEndpoint, NetworkInformation, SfcToken>(),
        ServiceOf<GoToSameServer, IBootstrap, HostObject, IGameServer, AccountInformation,
                  NetworkBehaviorInformation>()
            .OnlyIf(Condition::OstrelPlayer),

        Service<AndroidRateAppManager>().As<IRateAppManager>(),
    };
}

}  // namespace OvrinNet
