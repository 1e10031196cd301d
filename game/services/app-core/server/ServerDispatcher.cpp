/*
 * Sends commands to the game server and hands out what comes back. Exchange checks a request and
 * turns it into JSON before it returns, SendAndTell owns it from then on, and SendWithRetries
 * waits for the connection, sends it and reads the answer. Unless the command is quiet, listeners
 * hear of the answer before the sender's task ends. A refusal by the server comes back inside the
 * answer, while silence ends in an exception. Events that the server sends by itself go on to
 * _events.
 */
#include "game/services/app-core/server/ServerDispatcher.h"

#include <fmt/format.h>

#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/game-server/IGameServer.h"
#include "backend/values/WireEncoding.h"
#include "data/InterstitialSeenRequest.h"
#include "data/LoopRequest.h"
#include "data/RefillEnergyRequest.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/DataMessages.h"
#include "game/services/app-core/server/Payloads.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "runtime-kit/tasks/Delay.h"
#include "serialization/records/FieldChecks.h"

namespace Havrel {
namespace {

template <class... Requests>
bool IsAnyOf(std::string_view command) {
    return ((command == CommandOf<Requests>::Name) || ...);
}

bool IsUnique(std::string_view command) { return IsAnyOf<CharacterGearTierUpRequest>(command); }

/// Sent at once or not at all.
bool IsRaw(std::string_view command) { return IsAnyOf<HeartbeatRequest>(command); }

/// Nobody hears of its answers and failures but its sender.
bool IsQuiet(std::string_view command) {
    return IsAnyOf<HeartbeatRequest, GetDatabaseManifestRequest, GetDatabaseRequest,
                   GetMultipleDatabaseRequest>(command);
}

/// Whether the player misses nothing when its answer is lost: it only asks, its sender asks again until it is
/// answered, or nothing here shows what it changes. The client begins anew for any other, so name here what
/// the game sends by itself and can do without.
bool IsHarmless(std::string_view command) {
    return IsQuiet(command) ||
           IsAnyOf<BattleEndRequest, CacheMatchmakingRequest, CheckCasualPvpUnclaimedRewardsRequest,
                   CheckIfPlayerGotAttackedRequest, CheckLastPvpBattleFinishedStateRequest,
                   CheckPvpBattleStateRequest, CheckToGenerateMatchmakingRequest, GeneratePromoCodeRequest,
                   GetDefenseLogsRequest, GetPlayerPvpSeasonalStateRequest, GetPvpPlayerProfileRequest,
                   GetPvpSeasonalDataRequest, GetSharedProfilesRequest, InterstitialSeenRequest,
                   KeepBattleLoopAliveRequest, LeaderboardGetRequest, MatchmakingRequest, RefillEnergyRequest,
                   RefreshInviteStateRequest, SessionInitRequest, SetDefenseLogsSeenRequest,
                   TutorialActivateRequest, TutorialGetRequest>(command);
}

// The key of the message differs: events use error_message, answers use message. A map that is
// there counts as an error even without its keys: one that holds just a message gives an empty
// type.
std::optional<ServerError> ErrorOf(const std::optional<LooseMap>& error, std::string_view messageKey) {
    if (!error) return std::nullopt;
    const auto text = [&](std::string_view key) -> std::optional<std::string> {
        const LooseValue* const value = error->Find(key);
        if (value && value->Is<std::string>()) return *value->If<std::string>();
        return std::nullopt;
    };
    return ServerError{text("error_type").value_or(""), text(messageKey)};
}

}  // namespace

ServerDispatcher::ServerDispatcher(Ref<Context> root, Ref<OvrinNet::IGameServer> gameServer)
    : _root(root), _gameServer(std::move(gameServer)), _slowCalls(root) {
    _gameServer->RegisterEventCallback<DataEvent>(
        {this, [this](const DataEvent& event) {
             _events.HandleEvent(event.Name, event.Data, ErrorOf(event.HvError, "error_message"));
         }});
}

void ServerDispatcher::Dispose() {
    // Set before the disconnect: a call that the disconnect ends goes on in SendWithRetries, where
    // the flag makes it cancel instead of being sent again.
    _isDisposed = true;
    if (IsConnected())
        _gameServer->Disconnect(std::make_exception_ptr(OvrinNet::DisconnectionShutdownException()));
    EndLifeOf(_slowCalls);
    EndLifeOf(_events);
}

bool ServerDispatcher::IsConnected() const { return _gameServer && _gameServer->IsConnected(); }

Task<> ServerDispatcher::WhenConnected() {
    // While two accounts are being united, the connection may be that of the other, who must not pay.
    const auto isOurs = [this] {
        const std::int64_t ours = _root->GetBinding<LoginService>()->AccountId();
        // An account of 0 accepts whatever connection there is; with 7, a session of account 9
        // keeps commands waiting.
        return IsConnected() &&
               (ours == 0 || ours == _root->GetBinding<OvrinNet::AccountInformation>()->AccountId());
    };
    while (!isOurs()) {
        // A reconnection that has failed throws here and so fails the command. One that is done or
        // was not set returns at once, so the frame's delay below keeps the loop from spinning.
        co_await AwaitPendingReconnection();
        if (!isOurs()) co_await DelayOneFrame();
    }
}

Task<> ServerDispatcher::WhenInStep() {
    const auto startUp = _root->GetBinding<IStartUp>();
    co_await WhenConnected();
    // The connection can be lost during a frame's wait, so it is checked again before
    // IsCatchingUp; on leaving, both conditions hold.
    while (startUp->IsCatchingUp()) {
        co_await DelayOneFrame();
        co_await WhenConnected();
    }
}

Task<> ServerDispatcher::SendWhenConnected(OvrinNet::SfcRequestPtr request) {
    co_await WhenConnected();
    co_await _gameServer->SendAsync(request);
    if (request->IsError()) std::rethrow_exception(request->Error());
}

// Not a coroutine: request and pointer may lie on the caller's stack, so they are read before this
// returns, and the caller may drop the request while the answer is awaited. An Exception thrown
// here becomes a failed task, so the caller meets it where it awaits.
Task<ServerDispatcher::Answer> ServerDispatcher::Exchange(const Command& command, const Record& request,
                                                          const ValueType& type, const void* pointer,
                                                          SendOptions options) {
    const bool isUnique = IsUnique(command.Name);
    try {
        if (isUnique && _uniqueCommand && !_uniqueCommand.IsCompleted()) {
            if (options.OnError) options.OnError(HvNetworkError::NotUnique());
            throw InvalidOperationException(
                fmt::format("A request of type {} is already being sent.", TypeName(command.Request)));
        }
        CheckRecord(request);
        // A request made for a loop carries the loop's id, which also keeps the call from being
        // watched as slow.
        const auto* const loop = dynamic_cast<const LoopRequest*>(&request);
        Task<Answer> exchange =
            SendAndTell({command, TirroSerializerInterop::WriteJson(type, pointer),
                         loop ? std::optional(loop->LoopUuid) : std::nullopt, std::move(options)});
        if (isUnique) _uniqueCommand = exchange;
        return exchange;
    } catch (const Exception&) {
        // What SendAndTell throws stays in its task and is reported there, so no failure is
        // reported twice.
        ReportFailure(command);
        return FromException<Answer>(std::current_exception());
    }
}

// Takes outgoing by value, so that it lives in this coroutine's frame for as long as
// SendWithRetries works through the pointer.
Task<ServerDispatcher::Answer> ServerDispatcher::SendAndTell(Outgoing outgoing) {
    Answer answer;
    try {
        answer = co_await SendWithRetries(&outgoing);
    } catch (const OperationCanceledException&) {
        throw;  // the game ends or starts anew
    } catch (...) {
        ReportFailure(outgoing.Kind);
        throw;
    }
    if (!IsQuiet(outgoing.Kind.Name)) TellListeners(outgoing.Kind, answer);
    co_return answer;
}

Task<ServerDispatcher::Answer> ServerDispatcher::SendWithRetries(const Outgoing* sent) {
    const Outgoing& outgoing = *sent;
    const Command& command = outgoing.Kind;
    const SendOptions& options = outgoing.Options;
    const std::string described =
        fmt::format("{}<{}, {}>", command.Name, TypeName(command.Request), TypeName(command.Response));
    // Remembers across attempts: when the first was sent without an answer and the second never
    // went out, the command may still have been carried out.
    bool mayBeDone = false;
    for (int attempt = 1;; ++attempt) {
        // What the player tries again when an answer was lost may have been done, and would be paid twice.
        if (!IsRaw(command.Name)) co_await (IsHarmless(command.Name) ? WhenConnected() : WhenInStep());
        HvLogger::LogHvInfo(fmt::format("Sending request {} [{}]", described,
                                        outgoing.LoopUuid ? "SendToLoop" : "SendToGameServer"));
        // A new one for each attempt, so that TimeSent tells of this attempt alone.
        const auto request = MakeRequest(outgoing);
        const auto exchange = _gameServer->SendWithIErrorAsync(request);
        if (!IsRaw(command.Name) && !outgoing.LoopUuid)
            _slowCalls.Watch(exchange, ShortTypeName(command.Request), options.IsAwaited);
        const auto [envelope, error] = co_await exchange;
        // After Dispose nothing may be read, told or repeated, so the attempt ends as a
        // cancellation, which SendAndTell passes on without a report.
        if (_isDisposed) throw TaskCanceledException();
        HvLogger::LogHvInfo(fmt::format("Received response for {} [SendToGameServer]", described));

        if (!error) {
            const std::optional<ServerError> refusal = ErrorOf(envelope->HvError, "message");
            if (!refusal) co_return Answer{.Data = command.Read(JoinPayload(envelope->Data))};
            // A refusal is an answer: it is returned, not thrown, and ends the attempts whatever
            // RetryCount is.
            if (options.OnError) options.OnError(HvNetworkError::Refused(refusal->Type));
            co_return Answer{.Error = refusal};
        }
        // One that never went out, or that was refused as a whole, has changed nothing.
        mayBeDone |= request->TimeSent && !envelope;
        // With a RetryCount of 2, attempts 1 and 2 go round again and the third gives up, so the
        // command is tried three times at most.
        if (attempt > options.RetryCount) {
            // Whether a lost command took effect isn't known here, so the client has to be brought
            // in line with the server; harmless ones are spared that.
            if (mayBeDone && !IsHarmless(command.Name)) _root->GetBinding<IStartUp>()->CatchUp();
            if (options.OnError) options.OnError(HvNetworkError::Unanswered(error));
            throw IOException(
                fmt::format("Error sending request {}\n{}", described, error->ToString(LogLevel::Debug)));
        }
        HvLogger::LogHvWarning(fmt::format(
            "Retry ({} of {}) in progress for request {} because of a previous failure of type '{}'", attempt,
            options.RetryCount, described, error->ToString(LogLevel::Error)));
    }
}

std::shared_ptr<DataRequest> ServerDispatcher::MakeRequest(const Outgoing& outgoing) {
    const std::string_view name = outgoing.Kind.Name;
    auto request = std::make_shared<DataRequest>(std::string(name));
    request->Data = OvrinNet::CutIntoWireTexts(outgoing.Json);
    request->LoopUuid = outgoing.LoopUuid;
    // The handler may hold name as a view, since it points into a constant of the program and not
    // into outgoing.
    request->OnRateLimitedEvent +=
        {&_slowCalls, [this, name](TimeSpan delay) { _slowCalls.OnRateLimited(name, delay); }};
    return request;
}

void ServerDispatcher::ReportFailure(const Command& command) {
    if (IsQuiet(command.Name)) return;
    HvLogger::LogException(
        fmt::format("Could not receive response {}: Task generated an exception", TypeName(command.Response)),
        std::current_exception());
}

// What a listener throws is logged and stops here, so the sender still gets its answer.
void ServerDispatcher::TellListeners(const Command& command, const Answer& answer) {
    try {
        if (!answer.Error) {
            command.Tell(_responseHandlers, *answer.Data);
        } else if (answer.Error->Type == "NeedReboot") {
            ShowRebootPopup();
        } else {
            HvLogger::LogError(fmt::format("Server response {} received with error. {} : {}",
                                           TypeName(command.Response), answer.Error->Type,
                                           answer.Error->Message.value_or("No Message")));
        }
    } catch (...) {
        HvLogger::LogException(std::current_exception());
    }
}

// The popup can't be backed out of, and its button starts the game anew. The callback holds the
// start-up itself and so doesn't need the dispatcher.
void ServerDispatcher::ShowRebootPopup() {
    _root->GetBinding<ISystemPopups>()->ShowConfirmModal(
        {.Title = LocalizationUtil::Localize("IDS_REBOOT_TITLE"),
         .Description = LocalizationUtil::Localize("IDS_REBOOT_DESC"),
         .ButtonText = LocalizationUtil::Localize("IDS_REBOOT_BTN"),
         .ConfirmCallback = [startUp = _root->GetBinding<IStartUp>()] { startUp->ReBootstrap(); },
         .CanBackOut = false},
        false);
}

}  // namespace Havrel
