/*
 * Holds the settings of a shake and starts it with them.
 */
#pragma once

#include "data/presentation/ShakeUtil.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

/// How strongly and how long something shakes. See `ShakeUtil`.
class ShakeSettingsAsset final : public DataObject {
public:
    Routine DoShake(std::function<void(const ShakeUtil::Targets&)> endCallback, bool resetTransformPositions,
                    ShakeUtil::Targets targets) const {
        // The numbers go along by value, so later edits of the asset don't reach a shake that has
        // begun.
        return ShakeUtil::DoShake(Intensity, Twitch, static_cast<float>(Duration), std::move(endCallback),
                                  resetTransformPositions, std::move(targets));
    }

    float Intensity = 10;
    float Twitch = 0.5f;
    // In reference frames: 12 of them, at 30 to a second, last 0.4 seconds.
    int Duration = 12;
};

}  // namespace Havrel
