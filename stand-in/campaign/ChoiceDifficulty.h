#pragma once

#include <string>

#include "stand-in/campaign/Progress.h"

namespace Havrel {
struct ChoiceNodeData;
}

namespace StandIn {

// The enemies of choices get stronger with each win for their side.

void TakeChoiceDifficulty(Call& call, const std::string& locationUid, const ChoiceNodeData& node);
/// It counts from the next choice that opens.
void RaiseChoiceDifficulty(Call& call, const MapMission& won);

}  // namespace StandIn
