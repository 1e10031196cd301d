/*
 * Carries packets from the socket thread to whoever calls Take, through a queue under a lock. The
 * loop in Fill shares ownership of all it uses, and it reads, decodes, queues and announces one
 * frame at a time.
 */
#include "backend/sfc/protocol/PacketInbox.h"

#include "backend/sfc/protocol/Frame.h"
#include "support/time/WallClock.h"

namespace OvrinNet {

std::shared_ptr<PacketInbox> PacketInbox::Open(std::shared_ptr<SocketThread> thread,
                                               std::shared_ptr<IConnection> connection,
                                               std::function<void()> arrived) {
    const auto inbox = std::make_shared<PacketInbox>();
    // Nobody awaits the loop, so errors in reading and decoding travel as arrivals.
    std::ignore = Fill(inbox, std::move(thread), std::move(connection), std::move(arrived));
    return inbox;
}

Task<> PacketInbox::Fill(std::shared_ptr<PacketInbox> inbox, std::shared_ptr<SocketThread> thread,
                         std::shared_ptr<IConnection> connection, std::function<void()> arrived) {
    co_await *thread;
    for (bool isOpen = true; isOpen;) {
        // Only a frame that was read clears this. A failed read therefore ends the loop, while a
        // packet that can't be decoded is queued as a failure and reading goes on.
        Arrival arrival{.IsEnd = true};
        try {
            arrival.Body = co_await ReadFrame(connection);
            arrival.IsEnd = false;
            arrival.Received = WallClock::Steady();
            arrival.Packet = DecodePacket(arrival.Body);
            arrival.Decoded = WallClock::Steady();
        } catch (...) {
            arrival.Failure = std::current_exception();
        }
        isOpen = !arrival.IsEnd;
        // Queued before it is announced, or a Take prompted by the call could find nothing.
        inbox->Add(std::move(arrival));
        arrived();
    }
}

void PacketInbox::Add(Arrival arrival) {
    const std::lock_guard lock(_lock);
    _arrivals.push_back(std::move(arrival));
}

std::optional<PacketInbox::Arrival> PacketInbox::Take() {
    const std::lock_guard lock(_lock);
    if (_arrivals.empty()) return std::nullopt;
    Arrival first = std::move(_arrivals.front());
    _arrivals.pop_front();
    return first;
}

}  // namespace OvrinNet
