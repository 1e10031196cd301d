#pragma once

#include <set>
#include <string>

#include "data/analytics/ClientContext.h"
#include "data/rewards/Reward.h"
#include "engine/ui/input/Input.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

struct RosterState;

/// The road of every command that costs something. A service sends it, so that its reply is applied whichever
/// screen has closed meanwhile.
class Spending final : public Trackable {
public:
    Spending(Ref<Context> root, Ref<ServerDispatcher> dispatcher)
        : _root(std::move(root)), _dispatcher(std::move(dispatcher)) {}

    /// Nothing has come of a command that was sent.
    Event<> Failed;

    /// Sends it, unless the very same is under way, and gives the receipt that `apply` makes of the reply.
    /// The button that the player has pressed for it can't be used until then. The task never fails: the
    /// dispatcher has reported what went wrong, and the player is told that it did.
    /// Replies are applied in the order of the commands, so that the newest amounts stay. A command that
    /// changes none holds back no other.
    template <class Request, class Apply>
    Task<Receipt> Send(const Request& request, Apply apply, SendOptions options = {},
                       bool changesAmounts = true) {
        std::string key = typeid(Request).name() + TirroSerializerInterop::WriteJson(request);
        if (!_inFlight.insert(key).second) return FromResult(Receipt{Receipt::Outcome::Busy});
        options.IsAwaited |= Input::IsClick();
        const auto exchange = _dispatcher->Send(request, std::move(options));
        Input::KeepPressed(exchange);
        const auto receipt = Await(exchange, std::move(apply), std::move(key), _latestReceipt);
        if (changesAmounts) _latestReceipt = receipt;
        return receipt;
    }

    /// Gives a service its command once those that came here before have ended. It then checks what they have
    /// left.
    template <class Service, class Result, class Subject, class... Parameters, class... Arguments>
    Task<Result> InTurn(Ref<Service> service, Task<Result> (Service::*command)(const Subject&, Parameters...),
                        auto subject, Arguments... arguments) {
        const auto turn =
            GiveAfter(_latestTurn, [=] { return ((*service).*command)(*subject, arguments...); });
        _latestTurn = turn;
        return turn;
    }

    /// Takes over the reply's amounts, and the roster if there is one, and tells all who listen for them.
    Receipt ApplyReply(const BaseResponse& reply, ClientContext context,
                       std::shared_ptr<RosterState> roster = nullptr);

    /// The `OnError` of a command that costs nothing, but that the player has asked for.
    void TellOfFailure(const HvNetworkError& error) const { ShowFailure(error.HvError); }

    /// Only the gains.
    std::vector<Reward> ToRewards(const AmountsByUid& deltas) const;

private:
    template <class Command>
    std::invoke_result_t<Command> GiveAfter(Task<> former, Command command) {
        try {
            co_await former;
        } catch (const Exception&) {
            // Whoever gave that one hears of it.
        }
        co_return co_await command();
    }
    template <class Response, class Apply>
    Task<Receipt> Await(Task<DataResponse<Response>> exchange, Apply apply, std::string key, Task<> former) {
        DataResponse<Response> answer;
        try {
            answer = co_await std::move(exchange);
            // An answer that has overtaken another has the newer amounts.
            co_await std::move(former);
        } catch (const Exception&) {
            // Then there is no record.
        }
        _inFlight.erase(key);
        if (answer.Data) co_return apply(*answer.Data);
        ShowFailure(answer.Error ? answer.Error->Type : std::string());
        Failed();
        co_return Receipt{Receipt::Outcome::Failed};
    }
    void ShowFailure(const std::string& refusal) const;

    const Ref<Context> _root;
    const Ref<ServerDispatcher> _dispatcher;
    std::set<std::string> _inFlight;
    Task<> _latestTurn = CompletedTask();
    Task<> _latestReceipt = CompletedTask();
};

}  // namespace Havrel
