#pragma once

#include "backend/login/flow/Bootstrap.h"
#include "tests/stand-in/kit/TestClient.h"

namespace StandIn {

/// Answers the login's questions as it has been told to, and notes them.
class ScriptedListener final : public Trackable, public IBootstrapListener {
public:
    explicit ScriptedListener(TestClient& client) : _client(client) {}

    void OnLoginMethodRequired(const LoginMethodRequiredArgs& args) override;
    void OnCoppaGate(int ageLimit) override;
    void OnGdprGate(int ageLimit) override;
    void OnTermsOfServiceGate(TermsOfServiceResult) override;
    void OnCoppaServerReset(LegislationState previous) override;
    void OnGdprServerReset(LegislationState previous) override;

    LegislationState Age = LegislationState::Overage;
    std::string Method = "Visitor";
    /// The question at which it cancels the flow instead.
    std::string GivesUpAt;

    /// "Coppa 13", "Gdpr 16", "Terms", "Method", "Coppa reset from Overage" ...
    std::vector<std::string> Asked;

private:
    /// False when it has given up.
    bool Answers(std::string question);

    TestClient& _client;
};

/// A backend client that goes through the real login flow, with the scripted kits for outside services.
class TestPlayer : public TestClient {
public:
    explicit TestPlayer(TestWorld& world, LooseMap settings = {}, Files files = Files::OfTheWorld,
                        std::vector<ServiceDefinition> more = {});

    /// Starts a run of the flow, with `Listener` unless the arguments have another.
    Task<> BeginRun(Bootstrap::Args args = {});
    /// Waits for its end, and tells whether it has succeeded.
    bool Run(Bootstrap::Args args = {});
    /// Runs a routine to its end.
    void Finish(Routine routine);

    std::int64_t AccountId();

    /// Sends a web command through this client, and waits for what comes of it.
    template <class TCommand>
    std::unique_ptr<TCommand> Ask(typename TCommand::BodyType body = {}) {
        auto command = std::make_unique<TCommand>(std::move(body));
        command->Services = Services();
        _world.Ended(command->SendAsync()).Wait();
        return command;
    }

    ScriptedListener Listener{*this};

private:
    Task<> Start(Routine routine);

    TestWorld& _world;
};

/// An adult guest with a device of his own, ready to play: `LoggedInPlayer robin(world);`
class LoggedInPlayer : public TestPlayer {
public:
    explicit LoggedInPlayer(TestWorld& world, LooseMap settings = {}, Files files = Files::InMemory);
};

}  // namespace StandIn
