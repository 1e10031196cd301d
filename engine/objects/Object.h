#pragma once

#include <cstdint>
#include <string>

#include "core/life/Ref.h"

namespace Ostrel {

/// Base of everything that the engine keeps: it has a name, and it lives until it is destroyed. Use plain
/// pointers for the moment and keep a `Ref`, which reads as empty once the object is destroyed.
class Object : public Trackable {
public:
    virtual const std::string& Name() const noexcept = 0;
    virtual void SetName(std::string name) = 0;

    bool IsDestroyed() const noexcept { return _life == Life::Ended; }

protected:
    Object() noexcept = default;
    Object(const Object&) noexcept : Trackable() {}
    Object& operator=(const Object&) = delete;

private:
    friend class Cloning;
    friend class GameObject;
    friend class Lifecycle;
    friend class Transform;

    enum class Life : std::uint8_t {
        Lasting,
        Ending,  // its `OnDestroyed` and that of others with it are being called
        Ended
    };

    void End() {
        _life = Life::Ended;
        EndLife();
    }
    bool IsEnding() const noexcept { return _life != Life::Lasting; }

    Life _life = Life::Lasting;
};

/// Destroys a scene object with all its components and children, or a single component, at the end of the
/// frame. Until then it goes on as before. Nothing happens to one that is gone.
void Destroy(const Ref<Object>& object);

/// Destroys at once. Its memory lives on to the end of the frame, so that an object may do this to itself.
void DestroyImmediate(const Ref<Object>& object);

}  // namespace Ostrel
