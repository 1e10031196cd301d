#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/timelines/TimelineTrack.h"

namespace Havrel {

/// How the label of a `TextTrack` looks during one clip.
class TextPlayableAsset final : public TimelineClip {
public:
    Ostrel::Color Color = Ostrel::Color::White();
    int FontSize = 14;
    /// A key.
    std::string Text;
};

/// Blends the colours and sizes of its clips onto the label of its object, and shows the text of the
/// weightiest. Afterwards the label is as it was before.
class TextTrack final : public TimelineTrack {
public:
    std::unique_ptr<TimelineMixer> CreateMixer(const TimelineContext& context) const override;
};

}  // namespace Havrel
