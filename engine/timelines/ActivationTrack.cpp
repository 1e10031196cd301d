/*
 * Switches the bound object on while some clip of the track has a weight above 0, and off
 * otherwise. The mixer notes the object's own active flag when it is made and puts it back in
 * OnDestroy.
 */
#include "engine/timelines/ActivationTrack.h"

#include "engine/timelines/TimelineBindings.h"

namespace Ostrel {

namespace {

class Activation final : public TimelineMixer {
public:
    explicit Activation(GameObject& object) : _object(&object), _wasActive(object.IsActiveSelf()) {}

    void ProcessFrame(const TimelineFrame&, std::span<const Input> inputs) override {
        Set(std::ranges::any_of(inputs, [](const Input& input) { return input.Weight > 0; }));
    }
    void OnDestroy() override { Set(_wasActive); }

private:
    void Set(bool isActive) const {
        // The object may be gone by now, and SetActive is left out when nothing would change.
        if (_object && _object->IsActiveSelf() != isActive) _object->SetActive(isActive);
    }

    const Ref<GameObject> _object;
    const bool _wasActive;
};

}  // namespace

std::unique_ptr<TimelineMixer> ActivationTrack::CreateMixer(const TimelineContext& context) const {
    return context.Object ? std::make_unique<Activation>(*context.Object) : nullptr;
}

}  // namespace Ostrel
