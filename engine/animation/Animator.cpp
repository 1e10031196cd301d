#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "core/errors/Errors.h"
#include "engine/loop/Time.h"

namespace Ostrel {

std::int32_t Animator::NameHash(std::string_view name) noexcept {
    std::uint32_t hash = 2166136261u;
    for (const char letter : name)
        hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
    return static_cast<std::int32_t>(hash);
}

void Animator::Play(std::int32_t stateHash, float seconds, std::size_t layer) {
    _layers.at(layer) = {{stateHash, 0}, seconds, 0};
}

void Animator::AddParameter(const AnimatorParameter& parameter) {
    _parameters.push_back(parameter);
    _values.push_back(parameter.Default);
}

void Animator::OnUpdate() {
    for (Layer& layer : _layers) {
        if (layer.Seconds <= 0) continue;
        layer.Played += Time::FrameTime();
        const double times = layer.Played / layer.Seconds;
        const double next = std::ceil(times);
        const bool isNext = Time::HasCome(next * layer.Seconds, layer.Played);
        layer.State.NormalizedTime = static_cast<float>(isNext ? next : times);
    }
}

std::size_t Animator::IndexOf(std::int32_t nameHash) const {
    const auto found = std::ranges::find(_parameters, nameHash, &AnimatorParameter::NameHash);
    if (found == _parameters.end()) throw KeyNotFoundException("The animator has no such parameter.");
    return static_cast<std::size_t>(found - _parameters.begin());
}

}  // namespace Ostrel
