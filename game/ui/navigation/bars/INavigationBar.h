#pragma once

#include "core/life/Trackable.h"

namespace Havrel {

/// The bars stay on screen over all views, unless a screen hides them. Until its view has loaded, a bar shows
/// nothing of what it is told.
class INavigationBar : public Trackable {
public:
    virtual void ShowBar() = 0;
    virtual void HideBar() = 0;
};

}  // namespace Havrel
