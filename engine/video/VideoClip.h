#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/objects/DataObject.h"

namespace Ostrel {

/// Stands in for a film: it has only a title and a length.
class VideoClip final : public DataObject {
public:
    /// Reads the seconds and, after a blank, the title. Anything else is a `FormatException`.
    static std::shared_ptr<VideoClip> Read(std::string_view text);

    std::string Title;
    double Length = 0;
    int AudioTrackCount = 1;
};

}  // namespace Ostrel
