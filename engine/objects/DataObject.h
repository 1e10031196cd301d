#pragma once

#include <string>
#include <utility>

#include "engine/objects/Object.h"

namespace Ostrel {

/// An engine object that stands in no scene and only holds data. Those who use it share it.
class DataObject : public Object {
public:
    const std::string& Name() const noexcept final { return _name; }
    void SetName(std::string name) final { _name = std::move(name); }

private:
    std::string _name;
};

}  // namespace Ostrel
