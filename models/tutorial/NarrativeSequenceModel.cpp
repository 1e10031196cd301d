/*
 * Walks through the lines of a dialogue with an index that starts before the first and may run
 * past the last. `NodeAt` is the one place that checks the bounds.
 */
#include "models/tutorial/NarrativeSequenceModel.h"

#include "core/errors/Errors.h"
#include "data/NarrativeNode.h"
#include "data/NarrativeSequenceData.h"

namespace Havrel {

NarrativeSequenceModel::NarrativeSequenceModel(
    std::shared_ptr<const NarrativeSequenceData> data,
    std::optional<NarrativeSequenceTrackingMissionPayload> trackingMissionPayload)
    : _data(std::move(data)), _tracking(std::move(trackingMissionPayload)) {
    // Checks the member, since the parameter has been moved from by now.
    ThrowIfNull(_data, "data");
}

const NarrativeNode* NarrativeSequenceModel::NodeAt(int index) const {
    return index >= 0 && index < std::ssize(_data->DialogueNodes) ? _data->DialogueNodes[index].get()
                                                                  : nullptr;
}

bool NarrativeSequenceModel::IsCurrentNodeTheLast() const {
    // Without any lines this holds from the start, as -1 + 1 is 0.
    return _index + 1 == std::ssize(_data->DialogueNodes);
}

SpeakerRunPosition NarrativeSequenceModel::GetNodePositionInSequence(int index, bool ignoreLastCheck) const {
    const auto* node = NodeAt(index);
    if (!node) return {};
    if (index == 0) return {true, true};
    const auto isOtherSpeaker = [&](const NarrativeNode* other) {
        return !other || other->CharacterUid != node->CharacterUid;
    };
    // With the speakers A, A, B, index 1 gives {false, true}: A spoke before, B comes next.
    return {isOtherSpeaker(NodeAt(index - 1)), ignoreLastCheck || isOtherSpeaker(NodeAt(index + 1))};
}

}  // namespace Havrel
