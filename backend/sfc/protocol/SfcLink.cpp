/*
 * Takes one connection from the first attempt to its close. Open sets a deadline and starts
 * Connect, which opens the inbox, writes the handshake and then whatever was sent early. The first
 * arrival settles _opened, and Receive hands out those after it. Packets are also posted as debug
 * events while someone listens, with times counted from _epoch.
 */
#include "backend/sfc/protocol/SfcLink.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/time/BackendClock.h"
#include "backend/sfc/messages/SfcExceptions.h"
#include "backend/sfc/protocol/Frame.h"
#include "backend/transport/ConnectionManager.h"

namespace OvrinNet {

namespace {

SfcPacketEvent EventFor(const Command& command, Direction direction) {
    SfcPacketEvent event{.Direction = direction, .Command = command.Name};
    if (!command.Payload) return event;
    if (const LooseValue* id = command.Payload->Find("s")) event.SequenceId = id->ToInteger();
    if (const LooseValue* ok = command.Payload->Find("ok")) event.Success = *ok == true;
    return event;
}

}  // namespace

SfcLink::SfcLink(const SfcContext& context, std::function<void()> arrived, std::function<void()> idle)
    : _context(context), _arrived(std::move(arrived)), _idle(std::move(idle)), _epoch(context.Clock->Now()) {}

SfcLink::~SfcLink() {
    EndLife();
    _cancel.Cancel();
    if (_connection) {
        std::ignore = _connection->Close(_hasFailed ? CloseType::Forced : CloseType::Immediate);
        _context.DebugEvents->Post(_identity, _context.Clock->Now() - _epoch, SfcDisconnectEvent());
    }
    // Ends the wait of a caller still in Open; it does nothing if _opened is already settled.
    _opened.TrySetCanceled();
}

Task<> SfcLink::Open(std::string hostname, std::uint16_t port) {
    _context.DebugEvents->Post(_identity, {}, SfcConnectEvent{hostname, port});
    if (const auto timeout = _context.Behavior->SfcTimeout()) {
        _deadline = _context.Clock->After(*timeout, [this] {
            // The deadline isn't disarmed when the link opens, so it has to check.
            if (_opened.Task().IsCompleted()) return;
            // Set before the waiter is woken, as the link may be gone afterwards and its
            // destructor reads this to choose how to close.
            _hasFailed = true;
            // A copy, here and below: who waits may end the link.
            TaskCompletionSource(_opened).SetException(std::make_exception_ptr(
                _connection ? TimeoutException("Handshake timed out") : TimeoutException()));
        });
    }
    // The outcome of Connect reaches the caller through _opened, not through this task.
    std::ignore = Connect(std::move(hostname), port);
    return _opened.Task();
}

Task<> SfcLink::Connect(std::string hostname, std::uint16_t port) {
    ConnectOptions options{.Cancellation = _cancel.Token()};
    // An unset frequency compares as less than zero, so neither none nor zero asks for idle calls.
    if (const auto frequency = _context.Behavior->SfcKeepAliveFrequency(); frequency > TimeSpan::zero())
        options.Idle = {*frequency, OnMainThread(_idle)};
    try {
        _connection = co_await _context.Connections->Connect(std::move(hostname), port, std::move(options));
    } catch (...) {
        // The deadline may have settled _opened already, hence the Try.
        TaskCompletionSource(_opened).TrySetFailure(std::current_exception());
        co_return;
    }
    _inbox = PacketInbox::Open(_context.Connections->Thread(), _connection, OnMainThread(_arrived));
    Write(EncodeHandshake(), {.Direction = Direction::Outgoing});
    for (auto& [body, event] : std::exchange(_sentEarly, {}))
        Write(std::move(body), std::move(event));
}

void SfcLink::Send(Command command) {
    SfcPacketEvent event = EventFor(command, Direction::Outgoing);
    // Taken when Send is called. For a packet that waits for the connection, the time posted by
    // Write is later than this.
    event.PacketDelta = SinceEpoch(_context.Clock->Now());
    // Encoded even without a connection, so that an encoding error reaches the caller and not the
    // later flush.
    std::vector<std::byte> body = EncodePacket(std::move(command));
    if (!_connection) return _sentEarly.push_back({std::move(body), std::move(event)});
    Write(std::move(body), std::move(event));
}

void SfcLink::Write(std::vector<std::byte> body, SfcPacketEvent event) {
    std::ignore = _connection->Write(MakeFrame(body));
    if (!_context.DebugEvents->IsListening()) return;
    event.Data = std::move(body);
    _context.DebugEvents->Post(_identity, _context.Clock->Now() - _epoch, std::move(event));
}

std::optional<PacketInbox::Arrival> SfcLink::Receive() {
    auto arrival = _inbox ? _inbox->Take() : std::nullopt;
    if (!arrival) return std::nullopt;
    _hasFailed |= arrival->Failure != nullptr;
    if (!arrival->Failure) Report(*arrival);
    // Until _opened is settled, an arrival counts as the reply to the handshake and is not
    // returned.
    if (_opened.Task().IsCompleted()) return arrival;

    // The reply to the handshake only has to be a packet.
    const Ref<SfcLink> self = this;
    if (const TaskCompletionSource opened = _opened; arrival->Failure) {
        opened.SetException(
            std::make_exception_ptr(HandshakeException("Error with handshake.", arrival->Failure)));
    } else {
        opened.SetResult();
    }
    // Settling _opened may have run code that destroyed this link. If it still exists, the second
    // call finds _opened completed and returns the next arrival, so this recurses only once.
    return self ? Receive() : std::nullopt;
}

void SfcLink::Report(const PacketInbox::Arrival& arrival) {
    if (!_context.DebugEvents->IsListening()) return;
    SfcPacketEvent event = EventFor(arrival.Packet, Direction::Incoming);
    event.PacketDelta = SinceEpoch(arrival.Decoded);
    event.Data = arrival.Body;
    _context.DebugEvents->Post(_identity, arrival.Received - _epoch, std::move(event));
}

std::chrono::milliseconds SfcLink::SinceEpoch(MonotonicTime time) const {
    return std::chrono::duration_cast<std::chrono::milliseconds>(time - _epoch);
}

// Call it on the main thread, whose context it captures. The function it returns may run on
// another thread, as it only posts; whether the link still exists is checked on the main thread,
// just before the callback.
std::function<void()> SfcLink::OnMainThread(const std::function<void()>& callback) {
    return [main = SynchronizationContext::Current(), self = Ref(this), callback] {
        main->Post([self, callback] {
            if (self) callback();
        });
    };
}

}  // namespace OvrinNet
