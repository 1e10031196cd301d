/*
 * Builds a client backend that talks to a test's server, and logs it in by a request that needs no
 * credentials. The constructor joins the server's own configuration with the test's settings,
 * registers the answer to TestLogin and tells the network where the servers are, so a client must
 * be built before it can log in. BeginLogIn only starts the connection, while LogIn also waits for
 * the token that web services ask for.
 */
#include "tests/stand-in/kit/TestClient.h"

#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/game-server/session/LoginRequestHelper.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/game-server/session/SfcTokenController.h"
#include "backend/sfc/messages/FrameworkMessages.h"
#include "backend/storage/directories/DirectoryManager.h"
#include "stand-in/accounts/Sessions.h"

namespace StandIn {

namespace {

// Gives the backend the configuration that HostFor has put together, in place of one loaded from
// elsewhere.
class HostSettings final : public Trackable, public IConfigurationLoader {
public:
    explicit HostSettings(Ref<HostInformation> host) : _host(std::move(host)) {}
    LooseMap Load() const override { return _host->ConfigurationOverrides; }

private:
    const Ref<HostInformation> _host;
};

HostInformation HostFor(const Server& server, const LooseMap& settings) {
    HostInformation host;
    host.ConfigurationOverrides = server.Settings.RawConfiguration();
    // These go by the real clock, and would come when the machine is slow.
    host.ConfigurationOverrides.Remove("KeepAliveTimeout");
    // The opt-out service is asked on the side, and would cross whatever a test looks at.
    LooseMap addresses = server.ClientOverrides();
    addresses.Remove("DataPrivacyUrl");
    // Later layers overwrite earlier ones, so a test's settings win over the server's addresses,
    // and both win over the raw configuration.
    for (const LooseMap& layer : {addresses, settings})
        for (const auto& [key, value] : layer)
            host.ConfigurationOverrides.Set(key, value);
    return host;
}

std::vector<ServiceDefinition> ServicesFor(TestClient::Files files, std::vector<ServiceDefinition> services) {
    // The priority lets this loader, and the directories below, take precedence over the backend's
    // usual services.
    services.push_back(
        Service<HostSettings>().As<IConfigurationLoader>().Needs<HostInformation>().WithPriority(2));
    if (files == TestClient::Files::InMemory)
        services.push_back(ServiceOf<DirectoryManager>().WithPriority(2));
    return services;
}

// Leaves the response as AcceptsClient has filled it if the client is turned away. Otherwise it
// opens a session for the suggested account, or for a new one if there is none of that id, as with
// the default of 0.
void AnswerLogin(Call& call, const TestLogin& login, BaseLoginResponse& response) {
    if (!AcceptsClient(call, login, response)) return;
    Account* known = call.Find<Account>(login.SuggestedAccountId);
    OpenSession(call, known ? *known : CreateAccount(call), login, response);
}

}  // namespace

TestClient::TestClient(TestWorld& world, LooseMap settings, Files files, std::vector<ServiceDefinition> more)
    : _world(world), _backend(HostFor(world.Server, settings), ServicesFor(files, std::move(more))) {
    world.Server.Answer(AnswerLogin);
    const auto network = Get<NetworkInformation>();
    network->SetGameServer(world.Server.AddressOf(ServerKind::Game));
    network->Chat = world.Server.AddressOf(ServerKind::Chat);
    network->Matchmaking = world.Server.AddressOf(ServerKind::Matchmaking);
    // Without a frequency the time isn't synchronised at intervals, so no such request comes
    // between those of a test.
    Get<NetworkTimeManager>()->SyncFrequency.reset();
    // The handler holds this client's address, so the client has to stay where it was built.
    Get<IGameServer>()->Disconnected +=
        [this](const std::exception_ptr& why) { Disconnections.push_back(why); };
}

std::shared_ptr<TestLogin> TestClient::NewLogin(std::int64_t accountId) {
    const auto login = std::make_shared<TestLogin>();
    Get<LoginRequestHelper>()->Fill(*login);
    login->SuggestedAccountId = accountId;
    return login;
}

Task<> TestClient::BeginLogIn(std::int64_t accountId) {
    return Get<IGameServer>()->ConnectAsync(NewLogin(accountId), *Get<NetworkInformation>()->GameServer());
}

std::int64_t TestClient::LogIn(std::int64_t accountId) {
    _world.Ended(BeginLogIn(accountId)).Wait();
    // The session's token comes separately from the login's answer, so the end of the connection
    // task isn't enough.
    _world.Ended(Get<SfcTokenController>()->WaitForTokenAsync()).Wait();
    return Get<AccountInformation>()->AccountId();
}

void TestClient::Settle() {
    // Requests are answered in order, so the answer to this one comes after the work on those
    // before it.
    _world.Ended(Get<IGameServer>()->SendAsync(std::make_shared<KeepAliveRequest>())).Wait();
}

}  // namespace StandIn
