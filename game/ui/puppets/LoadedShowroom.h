#pragma once

#include <string>

#include "core/routines/Routine.h"
#include "game/ui/puppets/Showroom.h"

namespace Havrel {

class CanvasManager;

/// Owns a showroom from a bundle, and lends it the screen.
class LoadedShowroom : public Trackable {
public:
    LoadedShowroom() = default;
    LoadedShowroom(const LoadedShowroom&) = delete;
    ~LoadedShowroom() override { Unload(); }

    /// Ends at once when it is there already. It begins switched off. Throws when it can't be loaded.
    Routine Load(std::string assetName, std::string bundleName);
    void Unload();

    template <class T>
    Ref<T> As() const {
        return _room.As<T>();
    }

    /// Switches it on, and shows all canvases through its camera.
    void Enter();
    /// Gives the canvases back to the camera that had them before.
    void Exit();

private:
    Ref<Showroom> _room;
    Ref<CanvasManager> _canvases;
    Ref<Camera> _formerCamera;
};

}  // namespace Havrel
