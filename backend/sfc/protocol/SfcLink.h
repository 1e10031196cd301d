#pragma once

#include <memory>

#include "backend/core/diagnostics/DebugEvent.h"
#include "backend/sfc/SfcContext.h"
#include "backend/sfc/protocol/PacketInbox.h"
#include "core/tasks/CancellationToken.h"

namespace OvrinNet {

/// One connection to a game server, which carries whole packets. It is made and used on the main thread, and
/// closes when it goes. Nothing that it has received is heard of after that.
class SfcLink final : public Trackable {
public:
    /// `arrived` is called when there may be something to `Receive`, `idle` when the line has been quiet for
    /// the setting "SfcKeepAliveFrequency".
    SfcLink(const SfcContext& context, std::function<void()> arrived, std::function<void()> idle);
    ~SfcLink() override;

    /// Connects and shakes hands, both within the setting "SfcTimeout".
    Task<> Open(std::string hostname, std::uint16_t port);

    /// Throws when the command can't be encoded. That it couldn't be written shows as the connection's end.
    void Send(Command command);

    /// The next packet after the handshake, or failure to read one.
    std::optional<PacketInbox::Arrival> Receive();

private:
    Task<> Connect(std::string hostname, std::uint16_t port);
    void Write(std::vector<std::byte> body, SfcPacketEvent event);
    void Report(const PacketInbox::Arrival& arrival);
    std::chrono::milliseconds SinceEpoch(MonotonicTime time) const;
    std::function<void()> OnMainThread(const std::function<void()>& callback);

    const SfcContext& _context;
    const std::function<void()> _arrived;
    const std::function<void()> _idle;
    const Guid _identity = Guid::New();
    const MonotonicTime _epoch;

    CancellationTokenSource _cancel;
    const TaskCompletionSource<> _opened;
    std::shared_ptr<void> _deadline;
    std::shared_ptr<IConnection> _connection;
    std::shared_ptr<PacketInbox> _inbox;
    /// Before there was a connection. They follow the handshake.
    std::vector<std::pair<std::vector<std::byte>, SfcPacketEvent>> _sentEarly;
    bool _hasFailed = false;
};

}  // namespace OvrinNet
