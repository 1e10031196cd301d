#pragma once

#include <memory>
#include <string_view>

#include "core/life/Ref.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/services/graphics/performance/IPerformanceAnalytics.h"
#include "support/collections/OrderedDictionary.h"
#include "support/time/WallClock.h"

namespace Havrel {

class Context;

/// Measures the loading of a place from `RecordLoading` to `MarkAsLoaded`, and reports it. Loadings may
/// overlap.
class PerformanceTrackingController final : public Trackable, public IDisposable {
public:
    static constexpr std::string_view BootstrapTag = "bootstrap_loading";

    explicit PerformanceTrackingController(Ref<Context> root) : _root(std::move(root)) {}

    /// For a loading under way, the frames are counted anew, but not the time.
    void RecordLoading(std::string_view tag);
    /// One that was never recorded has taken no time.
    void MarkAsLoaded(std::string_view tag);

    void Dispose() override;

private:
    struct Loading : Trackable {
        void RecordDrawcalls();

        PerformanceTrackingMarker Marker;
        MonotonicTime Start = WallClock::Steady();
        FramerateAnalyzer Analyzer;
    };

    Loading& GetOrAddLoading(std::string_view tag);

    const Ref<Context> _root;
    OrderedDictionary<std::string, std::unique_ptr<Loading>> _loadings;
    std::string _lastLocation = "bootstrap_started";
};

}  // namespace Havrel
