#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Ostrel {

/// What was made for the game with its tools and is loaded with it: settings, materials and the like. Whoever
/// uses an asset shares it.
class Asset : public Object {
public:
    const std::string& Name() const noexcept final { return _name; }
    void SetName(std::string name) final { _name = std::move(name); }

private:
    std::string _name;
};

}  // namespace Ostrel
