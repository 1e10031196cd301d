/*
 * Checks requests to destroy an object, skipping empty references and refusing transforms, then
 * queues it or destroys it on the spot through the engine's Lifecycle.
 */
#include "engine/objects/Object.h"

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

namespace {

void RequireNoTransform(const Object& object) {
    if (!dynamic_cast<const Transform*>(&object)) return;
    throw InvalidOperationException("A transform can only be destroyed together with its object.");
}

}  // namespace

void Destroy(const Ref<Object>& object) {
    if (!object) return;
    // Checked here already, so that the exception reaches the caller and not the end of the frame.
    RequireNoTransform(*object);
    Engine::Current().Objects.DestroyLater(object);
}

void DestroyImmediate(const Ref<Object>& object) {
    if (!object) return;
    RequireNoTransform(*object);
    Engine::Current().Objects.Destroy(*object);
}

}  // namespace Ostrel
