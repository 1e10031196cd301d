#pragma once

#include "client-kit/components/UIComponent.h"

namespace Havrel {

/// For what a view only shows and hides.
class ObjectComponent : public UIComponent {
public:
    void ResetState() override {}
};

}  // namespace Havrel
