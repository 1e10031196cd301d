#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/life/Trackable.h"

namespace Ostrel {

class GameObject;

/// A tree of scene objects that come and go together.
class Scene final : public Trackable {
public:
    ~Scene() override;

    const std::string& Name() const noexcept { return _name; }

    /// Those at the top; their children hang below them.
    const std::vector<std::unique_ptr<GameObject>>& Objects() const noexcept { return _objects; }

private:
    friend class Lifecycle;
    friend class Transform;
    friend class World;

    explicit Scene(std::string name, bool isLive = true);

    std::string _name;
    bool _isLive;
    std::vector<std::unique_ptr<GameObject>> _objects;
};

}  // namespace Ostrel
