#pragma once

#include <concepts>
#include <memory>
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

template <std::derived_from<DataObject> T>
std::shared_ptr<T> CreateInstance() {
    return std::make_shared<T>();
}

}  // namespace Ostrel
