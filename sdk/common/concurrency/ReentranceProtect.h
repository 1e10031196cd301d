#pragma once

#include <atomic>
#include <concepts>
#include <utility>

#include "core/Namespaces.h"

namespace Talvera {

/// Keeps a piece of work from overlapping itself. Who comes while it runs doesn't wait: he goes without.
class ReentranceProtect {
public:
    bool InSection() const noexcept { return _inSection; }

    template <std::invocable Section, class Result>
    Result Execute(Section&& section, Result otherwise) {
        if (_inSection.exchange(true)) return otherwise;
        const Leave leave{_inSection};
        return section();
    }

    void Execute(std::invocable auto&& section) {
        if (_inSection.exchange(true)) return;
        const Leave leave{_inSection};
        section();
    }

private:
    struct Leave {
        ~Leave() { InSection = false; }
        std::atomic<bool>& InSection;
    };

    std::atomic<bool> _inSection = false;
};

}  // namespace Talvera
