/*
 * Answers the packets of a connected client. A request is taken under the world's lock, matched
 * with a waiting fault if there is one, checked by its hash, server and login, and carried out by
 * its handler. What comes of it is gathered in an Outcome, which AnswerRequest turns into the
 * fields of the answer and hands on for delivery.
 */
#include "stand-in/game-server/Exchange.h"

#include <algorithm>
#include <fmt/format.h>

#include "backend/values/HashText.h"

namespace StandIn {

namespace {

constexpr const char* Handshake = "SFC.handshake";

struct Outcome {
    LooseMap Answer;
    /// Why the server itself refuses, as against the game.
    std::string ErrorUuid;
    std::int64_t NextCallTime = 0;
    std::function<void()> Afterwards;
};

const Commands::Handler& HandlerFor(const World& world, const Peer& peer, const OvrinNet::Command& request) {
    const std::string word = world.Settings.GetRequired("GameServerHashWord");
    const LooseValue* hash = request.Payload->Find("h");
    if (!hash || *hash != GenerateHash(request.Name, *request.Payload, peer.Salt, word))
        throw InvalidDataException("The hash is wrong.");

    const Commands::Handler* handler = world.Commands.Find(request.Name);
    if (!handler || std::ranges::count(handler->Servers, peer.Server) == 0)
        throw NotSupportedException(
            fmt::format("The {} server has no handler for it.", EnumName(peer.Server)));
    if (handler->RequiresLogin && peer.AccountId == 0) throw Refusal("NotLoggedIn");
    return *handler;
}

Outcome CarryOut(World& world, const std::shared_ptr<Peer>& peer, const OvrinNet::Command& request,
                 const std::optional<Fault>& fault) {
    // Stays false until HandlerFor has returned, so its own refusals, such as NotLoggedIn, go out
    // as the server's and not as the game's.
    bool isGameCommand = false;
    try {
        const Commands::Handler handler = HandlerFor(world, *peer, request);
        isGameCommand = handler.IsGameCommand;
        if (fault && fault->Does == Fault::Kind::Refuse) throw Refusal(fault->ErrorType);

        Call call(world, peer->AccountId, peer);
        LooseMap answer = handler.Answer(call, *request.Payload);
        // Reached only if the handler didn't throw, so a refused call isn't saved. The members are
        // filled in this order, NextCallTime before Save runs.
        return {.Answer = std::move(answer), .NextCallTime = call.NextCallTime, .Afterwards = call.Save()};
    } catch (const Refusal& refusal) {
        if (!isGameCommand) return {.ErrorUuid = refusal.ErrorType};
        // ErrorUuid stays empty here, so the answer says ok and carries the refusal inside it.
        return {{{"err", LooseMap{{"error_type", refusal.ErrorType}, {"message", refusal.what()}}}}};
    } catch (...) {
        world.Journal.NoteProblem(fmt::format("{}: {}", request.Name, Describe(std::current_exception())));
        // The details go to the journal; the client gets just a new id.
        return {.ErrorUuid = Guid::New().ToString()};
    }
}

}  // namespace

void AnswerHandshake(World& world, const std::shared_ptr<Peer>& peer) {
    world.Journal.Note(Handshake, 0, {});
    world.Push(peer, Handshake, {});
}

void AnswerRequest(World& world, const std::shared_ptr<Peer>& peer, OvrinNet::Command request) {
    if (!request.Payload) throw InvalidDataException("A request has no parameters.");
    const std::lock_guard lock(world.Lock);
    const auto fault = world.Faults.Take(request.Name);
    // Read before the handler runs, so that the journal names the account that asked, whatever the
    // handler does to the peer.
    const std::int64_t caller = peer->AccountId;
    const bool hangsUp = fault && fault->Does == Fault::Kind::HangUp;
    // A hang-up skips the handler, so nothing is carried out, yet the request is still noted.
    Outcome outcome = hangsUp ? Outcome() : CarryOut(world, peer, request, fault);
    // Only now, so that a test that sees it there finds it carried out.
    world.Journal.Note(request.Name, caller, *request.Payload);

    LooseMap& answer = outcome.Answer;
    answer.Set("ok", outcome.ErrorUuid.empty());
    answer.Set("uu", outcome.ErrorUuid);
    answer.Set("nt", outcome.NextCallTime);
    answer.Set("s", (*request.Payload)["s"]);
    answer.Set("re", (*request.Payload)["re"]);
    world.Deliver(peer, {request.Name, std::move(answer)}, fault, std::move(outcome.Afterwards));
}

}  // namespace StandIn
