#pragma once

#include "client-kit/navigation/NavigationView.h"

namespace Havrel {

/// A screen that crash reports name when it was the last to be shown.
class TrackedView : public NavigationView {
public:
    const std::string& TrackedTag() const noexcept { return Name(); }

    Routine OnEnterView() override;
    Routine OnGainFocus() override;

protected:
    TrackedView() = default;
};

}  // namespace Havrel
