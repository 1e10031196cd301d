#pragma once

#include <list>
#include <memory>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/PropertyChannel.h"

namespace Ostrel {

/// Shows clips on the objects of one player, and knows the values that these had before any clip.
class Pose {
public:
    using Clip = std::shared_ptr<const AnimationClip>;

    /// With a share below 1 it shows so much of the way there from what `Hold` has noted.
    void Show(const Clip& clip, GameObject& player, float time, float share = 1);
    /// Likewise shows the original values of what `left` changes and `next` doesn't.
    void Leave(const Clip& left, const Clip& next, GameObject& player, float share = 1);
    /// Notes the present values of what the clip changes.
    void Hold(const Clip& clip, GameObject& player);

    /// Gives back the original values of all that it has changed.
    void Restore();

private:
    struct Property {
        void Show(Vector4 value, float share);

        PropertyChannel Channel;
        Vector4 Original;
        Vector4 Held;
    };
    struct Binding {
        Pose::Clip Clip;
        std::vector<Property*> Properties;  // one for each track; none where its target is missing
    };

    const Binding& Bind(const Clip& clip, GameObject& player);
    Property* Open(const PropertyTrack& track, GameObject& player);

    // They stay in place: switching an object on may start another clip in the middle of this one.
    std::list<Property> _properties;
    std::list<Binding> _bindings;
};

}  // namespace Ostrel
