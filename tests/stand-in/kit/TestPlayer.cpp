/*
 * Takes a client through the whole login flow, with a scripted listener in the place of the person
 * who would answer its questions. Bootstrap runs as a routine and calls the listener at each gate;
 * the listener notes the question, then answers it or cancels the run. BeginRun turns the routine
 * into a task, Run waits for that task and reports whether the login succeeded, and LoggedInPlayer
 * does all this while it is built.
 */
#include "tests/stand-in/kit/TestPlayer.h"

#include <fmt/format.h>

#include "backend/core/runtime/HostObject.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/login/gates/Legislation.h"
#include "backend/login/kits/ScriptedKits.h"
#include "runtime-kit/tasks/EnumeratorToTask.h"

namespace StandIn {
namespace {

// Adds the scripted login kits behind the services that the test asked for.
std::vector<ServiceDefinition> WithKits(std::vector<ServiceDefinition> services) {
    std::ranges::move(ScriptedKits(), std::back_inserter(services));
    return services;
}

}  // namespace

void ScriptedListener::OnLoginMethodRequired(const LoginMethodRequiredArgs& args) {
    if (!Answers("Method")) return;
    for (const auto& method : args.AvailableServices) {
        if (method->Identifier() == Method) return args.SetLoginService(method);
    }
    // Throws rather than leaving the question open, since the login would otherwise wait for an
    // answer that never comes.
    throw InvalidOperationException(Method + " isn't offered.");
}

void ScriptedListener::OnCoppaGate(int ageLimit) {
    // The age limit is part of the question, so GivesUpAt has to name it too, as in "Coppa 13" for
    // a limit of 13.
    if (Answers(fmt::format("Coppa {}", ageLimit))) _client.Get<Coppa>()->SetState(Age);
}

void ScriptedListener::OnGdprGate(int ageLimit) {
    if (Answers(fmt::format("Gdpr {}", ageLimit))) _client.Get<Gdpr>()->SetState(Age);
}

void ScriptedListener::OnTermsOfServiceGate(TermsOfServiceResult) {
    if (Answers("Terms")) _client.Get<TermsOfService>()->Agree();
}

void ScriptedListener::OnCoppaServerReset(LegislationState previous) {
    // Only a notice, with nothing to answer: it is noted without Answers, so a player can't give
    // up at it.
    Asked.push_back("Coppa reset from " + EnumName(previous));
}

void ScriptedListener::OnGdprServerReset(LegislationState previous) {
    Asked.push_back("Gdpr reset from " + EnumName(previous));
}

bool ScriptedListener::Answers(std::string question) {
    // Compared first, because the next line moves the text away.
    const bool givesUp = question == GivesUpAt;
    Asked.push_back(std::move(question));
    // Cancels the run itself; the false returned then keeps the caller from answering as well.
    if (givesUp) _client.Get<Bootstrap>()->Cancel();
    return !givesUp;
}

TestPlayer::TestPlayer(TestWorld& world, LooseMap settings, Files files, std::vector<ServiceDefinition> more)
    : TestClient(world, std::move(settings), files, WithKits(std::move(more))), _world(world) {}

Task<> TestPlayer::BeginRun(Bootstrap::Args args) {
    // A listener that the test has passed in stays. The player's own one only fills the gap.
    if (!args.Listener) args.Listener = &Listener;
    return Start(Get<Bootstrap>()->Run(std::move(args)));
}

bool TestPlayer::Run(Bootstrap::Args args) {
    _world.Ended(BeginRun(std::move(args))).Wait();
    return Get<Bootstrap>()->Continue();
}

void TestPlayer::Finish(Routine routine) { _world.Ended(Start(std::move(routine))).Wait(); }

std::int64_t TestPlayer::AccountId() { return Get<AccountInformation>()->AccountId(); }

Task<> TestPlayer::Start(Routine routine) {
    // The host object drives the routine, and the task ends when the wrapped routine does.
    return EnumeratorToTask::Start(
        [this](Routine wrapped) { Get<HostObject>()->StartRoutine(std::move(wrapped)); }, std::move(routine));
}

LoggedInPlayer::LoggedInPlayer(TestWorld& world, LooseMap settings, Files files)
    : TestPlayer(world, std::move(settings), files) {
    // Throws with the login's own error as the cause, so a test that needs a player stops at the
    // real reason.
    if (!Run()) throw InvalidOperationException("The login has failed.", Get<Bootstrap>()->Error());
    // Lets messages that follow the login be dealt with first, so they don't mix with what the
    // test does next.
    Settle();
}

}  // namespace StandIn
