/*
 * Sends packets to a client, bent by a fault if there is one. Push takes the fault for an event
 * itself, while Deliver gets it from its caller and carries it out.
 */
#include "stand-in/world/World.h"

#include "backend/sfc/protocol/Frame.h"

namespace StandIn {

void World::Push(const std::shared_ptr<Peer>& peer, std::string name, LooseMap parameters) {
    const auto fault = Faults.Take(name);
    Deliver(peer, {std::move(name), std::move(parameters)}, fault);
}

void World::Deliver(const std::shared_ptr<Peer>& peer, OvrinNet::Command packet,
                    const std::optional<Fault>& fault, std::function<void()> afterwards) {
    // Has to be recursive: WhenReleased may call back at once, which enters Deliver again on this
    // thread.
    const std::lock_guard lock(Lock);
    using enum Fault::Kind;
    if (fault && fault->Does == Hold) {
        // The second time there is no fault, so the packet goes out as usual and isn't held again.
        return Faults.WhenReleased(packet.Name,
                                   [=, this] { Deliver(peer, packet, std::nullopt, afterwards); });
    }
    if (fault && fault->Does == HangUp) return peer->HangUp();
    if (fault && fault->Does == Alter) fault->Change(*packet.Payload);

    if (fault && fault->Does == Garble) {
        constexpr std::byte noType[]{std::byte{0xEE}};
        std::ignore = peer->Connection->Write(MakeFrame(noType));
    } else if (!fault || fault->Does != Drop) {
        peer->Send(std::move(packet));
    }
    // Reached after a Drop or Garble too, but not after a HangUp; a Hold puts it off until the
    // packet is sent.
    if (afterwards) afterwards();
}

}  // namespace StandIn
