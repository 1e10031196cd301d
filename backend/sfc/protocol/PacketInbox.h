#pragma once

#include <deque>
#include <functional>
#include <mutex>

#include "backend/sfc/protocol/Packet.h"
#include "backend/transport/IConnection.h"
#include "backend/transport/SocketThread.h"
#include "support/time/MonotonicTime.h"

namespace OvrinNet {

/// Where the socket thread leaves the packets of one connection, decoded and in order, with its end last.
class PacketInbox {
public:
    struct Arrival {
        Command Packet;
        /// In place of the packet.
        std::exception_ptr Failure;
        bool IsEnd = false;

        std::vector<std::byte> Body;
        MonotonicTime Received;
        MonotonicTime Decoded;
    };

    /// Reads until the connection ends. `arrived` is called on the socket thread.
    static std::shared_ptr<PacketInbox> Open(std::shared_ptr<SocketThread> thread,
                                             std::shared_ptr<IConnection> connection,
                                             std::function<void()> arrived);

    std::optional<Arrival> Take();

private:
    static Task<> Fill(std::shared_ptr<PacketInbox> inbox, std::shared_ptr<SocketThread> thread,
                       std::shared_ptr<IConnection> connection, std::function<void()> arrived);
    void Add(Arrival arrival);

    std::mutex _lock;
    std::deque<Arrival> _arrivals;
};

}  // namespace OvrinNet
