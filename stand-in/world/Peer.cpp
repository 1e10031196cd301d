/*
 * Wraps packets in frames for the connection and closes it, ignoring the result of either.
 */
#include "stand-in/world/Peer.h"

#include "backend/sfc/protocol/Frame.h"

namespace StandIn {

void Peer::Send(OvrinNet::Command packet) const {
    std::ignore = Connection->Write(MakeFrame(EncodePacket(std::move(packet))));
}

void Peer::HangUp() {
    // From here on PeersOf no longer finds it.
    AccountId = 0;
    std::ignore = Connection->Close(CloseType::Immediate);
}

}  // namespace StandIn
