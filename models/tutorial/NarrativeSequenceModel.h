#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

struct NarrativeNode;
struct NarrativeSequenceData;

enum class NarrativeSequenceTrackingSceneLocation { PreBattle, InBattle, PostBattle, SectorUnlock };

/// What a dialogue belongs to, for analytics.
struct NarrativeSequenceTrackingMissionPayload {
    std::string MissionId;
    NarrativeSequenceTrackingSceneLocation SceneLocation{};
};

/// Where a line stands among the lines that one speaker says in a row.
struct SpeakerRunPosition {
    bool IsFirst = false;
    bool IsLast = false;

    friend bool operator==(const SpeakerRunPosition&, const SpeakerRunPosition&) = default;
};

/// How far a dialogue has been played.
class NarrativeSequenceModel {
public:
    explicit NarrativeSequenceModel(
        std::shared_ptr<const NarrativeSequenceData> data,
        std::optional<NarrativeSequenceTrackingMissionPayload> trackingMissionPayload = {});

    const std::shared_ptr<const NarrativeSequenceData>& Data() const noexcept { return _data; }
    const auto& TrackingMissionPayload() const noexcept { return _tracking; }

    /// -1 before the first line.
    int CurrentNodeIndex() const noexcept { return _index; }
    /// Null outside the lines.
    const NarrativeNode* GetCurrentNarrativeNode() const { return NodeAt(_index); }
    /// Moves on, also past the last line.
    const NarrativeNode* GetNextNarrativeNode() { return NodeAt(++_index); }
    bool IsCurrentNodeTheLast() const;

    /// The first line is a run by itself. With `ignoreLastCheck` every line ends its run.
    SpeakerRunPosition GetNodePositionInSequence(int index, bool ignoreLastCheck) const;
    SpeakerRunPosition GetCurrentNodePositionInSequence(bool ignoreLastCheck) const {
        return GetNodePositionInSequence(_index, ignoreLastCheck);
    }
    SpeakerRunPosition GetPreviousNodePositionInSequence(bool ignoreLastCheck) const {
        return GetNodePositionInSequence(_index - 1, ignoreLastCheck);
    }

    bool AllSkipped = false;

private:
    const NarrativeNode* NodeAt(int index) const;

    std::shared_ptr<const NarrativeSequenceData> _data;
    std::optional<NarrativeSequenceTrackingMissionPayload> _tracking;
    int _index = -1;
};

}  // namespace Havrel
