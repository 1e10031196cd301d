#pragma once

#include <set>
#include <string>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/shop/interstitials/InterstitialsModel.h"

namespace Havrel {

/// Chooses the interstitial that is due, and has the server count its impression.
class InterstitialService final : public Trackable {
public:
    using Interstitial = InterstitialsModel::Interstitial;

    explicit InterstitialService(Ref<Context> root) : _root(std::move(root)) {}

    /// The model has the new impressions.
    Event<> Seen;

    /// Null when none is due.
    Interstitial GetInterstitialToShow() const;
    void ReportSeen(Interstitial interstitial);

private:
    Task<> SendSeen(std::string trackingId);

    const Ref<Context> _root;
    /// Shown, but not counted yet: the model would offer these again as soon as they close.
    std::set<std::string> _uncounted;
};

}  // namespace Havrel
