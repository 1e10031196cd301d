#pragma once

namespace Havrel {

/// The views at which backing out comes to rest.
enum class Landmark { TopBar, MainHub, LivingWorld };

/// By which the navigation knows these views, whose classes lie above it.
class ILandmarkView {
public:
    virtual Landmark GetLandmark() const = 0;

protected:
    ~ILandmarkView() = default;
};

}  // namespace Havrel
