#pragma once

#include "stand-in/world/World.h"

namespace StandIn {

/// What has come of an HTTP request, and what a test wants to happen to the answer.
struct WebOutcome {
    WebAnswer Answer;
    std::string Name{};
    std::optional<Fault> Planned{};
};

/// Carries out one request, by a plain route or as a web command.
WebOutcome AnswerWebRequest(World& world, const WebAsk& ask);

}  // namespace StandIn
