/*
 * Forwards a component's calls: its scene object answers for name and transforms, the engine's
 * services for switching and routines. `_gameObject` is only set once the object adds the
 * component, so a component's constructor can't use these functions yet.
 */
#include "engine/objects/Component.h"

#include <fmt/core.h>

#include "engine/log/Debug.h"
#include "engine/loop/Engine.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {

Transform* Component::GetTransform() const noexcept { return _gameObject->GetTransform(); }

RectTransform* Component::GetRectTransform() const noexcept { return _gameObject->GetRectTransform(); }

void Component::SetEnabled(bool isEnabled) {
    _isEnabled = isEnabled;
    // Before creation only the flag is stored.
    if (_isCreated) Engine::Current().Objects.TellEnabled(*this);
}

const std::string& Component::Name() const noexcept { return _gameObject->Name(); }

void Component::SetName(std::string name) { _gameObject->SetName(std::move(name)); }

std::shared_ptr<Coroutine> Component::StartCoroutine(Routine routine) {
    if (!routine) return nullptr;
    if (!_isActive) {
        Debug::LogError(fmt::format("A routine can't run on '{}', which isn't active.", Name()));
        return nullptr;
    }
    // Set before the start, because the routine's first step already runs within it.
    _hasRoutines = true;
    return Engine::Current().Routines.Start(*this, std::move(routine));
}

void Component::StopCoroutine(const std::shared_ptr<Coroutine>& coroutine) {
    if (coroutine) Engine::Current().Routines.Stop(*coroutine);
}

}  // namespace Ostrel
