#pragma once

#include "engine/objects/Component.h"

namespace Havrel {

/// Sizes the cells of its object's grid so that any number of children fills it, about as many across as
/// down.
class AdaptativeGridLayout : public Component {
public:
    bool AdaptVerticaly = false;
    bool AdaptHorizontaly = false;

    void OnChildrenChanged() override { Adapt(); }
    void OnRectChanged() override { Adapt(); }

private:
    void Adapt() const;
};

}  // namespace Havrel
