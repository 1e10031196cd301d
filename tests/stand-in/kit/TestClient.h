#pragma once

#include "backend/Framework.h"
#include "backend/game-server/IGameServer.h"
#include "tests/stand-in/kit/TestWorld.h"

namespace StandIn {

/// A login without credentials, which only a test's server answers: to the account that it suggests, or to a
/// new one.
struct TestLogin : BaseLoginRequest<> {
    static constexpr const char* Name = "test.login";
    TestLogin() : BaseLoginRequest(Name) {}
};

/// A backend client without the login's flow, for tests of what lies below that.
class TestClient {
public:
    enum class Files { OfTheWorld, InMemory };

    /// `settings` are laid over the sample configuration.
    explicit TestClient(TestWorld& world, LooseMap settings = {}, Files files = Files::OfTheWorld,
                        std::vector<ServiceDefinition> more = {});

    template <class T>
    Ref<T> Get() {
        return _backend.Get<T>();
    }
    Ref<IServiceProvider> Services() { return &_backend; }
    IGameServer* operator->() { return Get<IGameServer>().Get(); }

    std::shared_ptr<TestLogin> NewLogin(std::int64_t accountId = 0);
    Task<> BeginLogIn(std::int64_t accountId = 0);
    /// Waits for the session and its token, and returns the account.
    std::int64_t LogIn(std::int64_t accountId = 0);

    /// Once this is answered, all that was sent before, by either side, has been dealt with.
    void Settle();

    /// With what the game server has reported the end of each session.
    std::vector<std::exception_ptr> Disconnections;

private:
    TestWorld& _world;
    Framework _backend;
};

}  // namespace StandIn
