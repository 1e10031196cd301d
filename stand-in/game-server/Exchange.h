#pragma once

#include "stand-in/world/World.h"

namespace StandIn {

/// Answers the first packet of a connection.
void AnswerHandshake(World& world, const std::shared_ptr<Peer>& peer);

/// Checks a request as a real server does, has its handler carry it out, and answers.
void AnswerRequest(World& world, const std::shared_ptr<Peer>& peer, OvrinNet::Command request);

}  // namespace StandIn
