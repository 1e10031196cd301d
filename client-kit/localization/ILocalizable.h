#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Brannoc {

/// A component that shows what a `DynamicText` on its object renders.
class ILocalizable {
public:
    virtual ~ILocalizable() = default;

    virtual void UpdateText(const std::string& text) = 0;
};

}  // namespace Brannoc
