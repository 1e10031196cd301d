/*
 * Sends requests over one link, matches answers to them by sequence id and passes server events
 * on. ConnectAsync leads to AwaitingSalt, and SetSalt from there to Connected. EnqueueRequest puts
 * what it has sent, or may hold back, in PendingList; an answer, a failure to read one or a
 * timeout in Update takes it out. Failures in sending, receiving or waiting leave through
 * UnrecoverableException.
 */
#include "backend/sfc/protocol/SfcProtocol.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/time/BackendClock.h"
#include "backend/values/HashText.h"
#include "engine/log/Debug.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

namespace {

LooseMap& PayloadOf(Command& packet) {
    if (!packet.Payload) throw MissingNonOptionalParameterException("Command was missing payload.");
    return *packet.Payload;
}

/// What one listener throws must not cost the others their packets.
void CallListeners(const auto& raise) {
    try {
        raise();
    } catch (...) {
        Debug::LogException(std::current_exception());
    }
}

}  // namespace

Task<> SfcProtocol::ConnectAsync(std::string hostname, std::uint16_t port) {
    if (_link) throw ProtocolAlreadyConnectedException("Can't connect twice.");
    // Until SetSalt is called again, requests are hashed without the salt of the last connection.
    _salt.clear();
    _link = std::make_unique<SfcLink>(
        _context, [this] { ReceiveAll(); },
        [this] {
            if (_state == SfcProtocolState::Connected) Idle();
        });
    const Ref<SfcLink> link = _link.get();
    // Opened before the state changes, so a listener that hears of Connecting can already send;
    // the link holds such packets until it has a connection.
    const Task<> opened = link->Open(std::move(hostname), port);
    ChangeState(SfcProtocolState::Connecting);
    try {
        co_await opened;
    } catch (...) {
        if (link) ChangeState(SfcProtocolState::Zombie, std::current_exception());
        // Checked again because a listener told of Zombie may have disconnected already.
        if (link) Disconnect(std::current_exception());
        throw;
    }
    ChangeState(SfcProtocolState::AwaitingSalt);
}

void SfcProtocol::Disconnect(std::exception_ptr exception) {
    // It goes last: that ends a handshake's wait, and the listeners are to hear this reason, not that.
    const auto link = std::move(_link);
    // _link is already empty here, so a listener can call ConnectAsync without being refused.
    ChangeState(SfcProtocolState::Disconnected, exception);
}

void SfcProtocol::SetSalt(std::string salt) {
    // A salt that comes in any other state, such as after a disconnect, must not make the protocol
    // look connected.
    if (_state != SfcProtocolState::AwaitingSalt) return;
    _salt = std::move(salt);
    ChangeState(SfcProtocolState::Connected);
}

void SfcProtocol::EnqueueRequest(const PendingRequestPtr& pending) {
    SfcRequest<>& request = *pending->Request;
    if (request.SequenceId == request.SequenceIdUnset)
        throw ProtocolMissingKeyException("Missing the sequenceId");
    pending->TimeQueued = _context.Clock->Now();
    // A request sent before would otherwise be timed from its old sending and could expire at
    // once.
    request.TimeSent.reset();

    if (CanSend(request)) {
        try {
            // Sent before it is listed, so one that can't be encoded is reported and never waits
            // for an answer.
            Send(*pending);
        } catch (...) {
            return Report(pending, std::current_exception());
        }
        PendingList.Add(pending);
        request.OnSent();
    } else if (_context.Behavior->MayQueueOffline(request.IsCritical())) {
        PendingList.Add(pending);
    } else {
        // This sets the error that the exception below takes as its inner one.
        request.SetNotConnected();
        pending->Fail(
            std::make_exception_ptr(InvalidOperationException("Cannot send request now.", request.Error())));
    }
}

bool SfcProtocol::CanSend(const SfcRequest<>& request) const {
    // Depends on the order of the enum: states declared before Connecting send nothing.
    if (_state < SfcProtocolState::Connecting) return false;
    // An ordinary request needs a login and isn't one, so it goes only when Connected. A login has
    // RequiresLogin false by default and passes at once.
    return !request.Attribute.RequiresLogin ||
           request.Attribute.IsLogin != (_state == SfcProtocolState::Connected);
}

void SfcProtocol::Send(PendingRequest& pending) {
    SfcRequest<>& request = *pending.Request;
    ++pending.NbAttempts;  // also one that can't be encoded, or it would be tried for ever
    request.SendingState = SendingState::Sending;

    request.Hash = "";  // keeps its place among the keys
    LooseMap parameters = WriteFields(request.Fields(), Dialect::Wire, typeid(request));
    // Hashed while "h" is still empty. A parameter changed after this would no longer match the
    // hash.
    request.Hash = GenerateHash(request.Id(), parameters, _salt, _context.HashWord);
    parameters.Set("h", *request.Hash);
    _link->Send({request.Id(), std::move(parameters)});

    request.SendingState = SendingState::Sent;
    request.TimeSent = _context.Clock->Now();
}

void SfcProtocol::Update() {
    // After a long frame, an answer may be waiting here that came in good time.
    ReceiveAll();

    // Time runs from the sending, or from queueing if it was never sent. With a TimeOut of 5 s, a
    // request sent at 10 s expires once the clock is past 15 s. Cancelled requests are cleared out
    // the same way.
    const auto hasExpired = [now = _context.Clock->Now()](const PendingRequest& pending) {
        const SfcRequest<>& request = *pending.Request;
        return request.IsCancelled() ||
               (request.TimeOut && now - request.TimeSent.value_or(pending.TimeQueued) > *request.TimeOut);
    };
    // Searches afresh each time, as handling one expiry may change the list.
    while (const PendingRequestPtr expired = PendingList.TakeFirst(hasExpired))
        UnrecoverableException({expired, std::make_exception_ptr(TimeoutException(expired->Request->Id()))});
}

void SfcProtocol::ReceiveAll() {
    // If a handler drops the link, the loop stops, even when a new link has taken its place.
    for (const Ref<SfcLink> link = _link.get(); link;) {
        auto arrival = link->Receive();
        if (!arrival) return;
        CallListeners([&] { Receive(*arrival); });
    }
}

void SfcProtocol::Receive(PacketInbox::Arrival& arrival) {
    if (arrival.Failure) return Report(nullptr, arrival.Failure, arrival.IsEnd);
    Command& packet = arrival.Packet;
    PendingRequestPtr asked;
    // Reading happens inside the try and delivery after it, so what a listener throws is logged by
    // ReceiveAll and not reported as a bad packet. A packet that is neither a known event nor an
    // answer leaves this empty and is dropped.
    std::function<void()> deliver;
    try {
        if (Events.Knows(packet.Name)) {
            deliver = [this, event = Events.Read(packet.Name, std::move(PayloadOf(packet)))] {
                Events.Tell(event);
            };
        } else if ((asked = FindRequestOf(packet))) {
            deliver = ReadResponse(asked, packet, arrival.Received);
        }
    } catch (...) {
        // No other answer will come for it.
        if (asked) PendingList.Take(*asked->Request);
        return Report(std::move(asked), std::current_exception());
    }
    if (deliver) deliver();
}

PendingRequestPtr SfcProtocol::FindRequestOf(const Command& packet) const {
    // Events have sequence ids of their own, but never an "ok".
    const LooseValue* id = packet.Payload && packet.Payload->Find("ok") ? packet.Payload->Find("s") : nullptr;
    return id ? PendingList.Find(FromValue<std::int64_t>(*id, Dialect::Wire)) : nullptr;
}

std::function<void()> SfcProtocol::ReadResponse(const PendingRequestPtr& pending, Command& packet,
                                                MonotonicTime received) {
    // An answer under another name is not parsed. It becomes a plain SfcResponse, which a request
    // with a response type of its own does not accept.
    const SfcResponsePtr response = packet.Name == pending->Request->Id()
                                        ? pending->Request->ReadResponse(*packet.Payload)
                                        : std::make_shared<SfcResponse>();
    response->TimeReceived = received;
    return [this, pending, response] {
        // Removed first, so listeners no longer find the request pending.
        PendingList.Take(*pending->Request);
        ResponseReceived(pending, response);
    };
}

void SfcProtocol::Report(PendingRequestPtr pending, std::exception_ptr failure, bool isConnectionLost) {
    // The original failure is kept as the inner one in both cases.
    const std::exception_ptr wrapped =
        FailureAs<SocketException>(failure)
            ? std::make_exception_ptr(DisconnectionSocketException(failure))
            : std::make_exception_ptr(DisconnectionException("Disconnected.", failure));
    UnrecoverableException({std::move(pending), wrapped, isConnectionLost});
}

void SfcProtocol::ChangeState(SfcProtocolState state, const std::exception_ptr& exception) {
    // The new state is in place before listeners hear of it, and setting the same state again
    // tells them nothing.
    if (std::exchange(_state, state) != state) CallListeners([&] { StateChanged(state, exception); });
}

}  // namespace OvrinNet
