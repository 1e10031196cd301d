#pragma once

#include <cstdint>
#include <string>

#include "data/live-events/FimbrelEvent.h"

namespace Havrel {

/// When an event is, seen from now. Several make a mask.
enum class Temporality { Past = 1, Present = 2, Future = 4 };

constexpr Temporality operator|(Temporality left, Temporality right) noexcept {
    return static_cast<Temporality>(static_cast<int>(left) | static_cast<int>(right));
}

/// An event of the game's own. It begins with a preview and ends with a review, both counted in days or
/// hours.
struct HvFimbrelEvent : FimbrelEvent {
    std::int64_t PreviewDuration = 0;
    std::int64_t ReviewDuration = 0;
    bool Hours = false;

    // Timestamps
    std::int64_t PreviewEnd() const noexcept;
    std::int64_t ReviewBegin() const noexcept;

    Temporality GetTemporality() const;
    bool IsInThe(Temporality mask) const;

    /// Whether the game can use it: its times, its required fields, its content. Reasons are added to the
    /// text.
    bool IsValid(std::string& error) const;
    virtual bool IsContentValid(std::string& /*error*/) const { return true; }

    static void Fields(auto& self, auto&& field) {
        field("preview", self.PreviewDuration);
        field("review", self.ReviewDuration);
        field("hours", self.Hours);
    }
};

}  // namespace Havrel
