/*
 * Connects the analytics provider and the marketing attribution to the state kept by the backend.
 * One part sets the provider's switch and has its debug events written to disk; the other reports
 * milestones, each with a preference key that remembers it and a token that names it to the
 * attribution service.
 */
#pragma once

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/storage/Preferences.h"
#include "data/constants/AnalyticsConstants.h"
#include "game/services/tracking/attribution/IAdjustService.h"
#include "game/services/tracking/providers/AnalyticsProvider.h"

namespace Havrel {

/// Switches the provider as the backend says, and reports each marketing milestone once for an install.
class AnalyticsManager final : public Trackable {
public:
    AnalyticsManager(Ref<AnalyticsProvider> provider, Ref<IAdjustService> attribution,
                     Ref<OvrinNet::DisabledServices> disabled, Ref<OvrinNet::Preferences> preferences,
                     Ref<OvrinNet::AccountInformation> account)
        : _provider(std::move(provider)),
          _attribution(std::move(attribution)),
          _disabled(std::move(disabled)),
          _preferences(std::move(preferences)),
          _account(std::move(account)) {}

    // Reads the list once, at the time of the call, so it has to be called again when the list
    // changes.
    void ApplyDisabledServices() { _provider->Enabled = !_disabled->IsDisabled(_provider->GetName()); }
    // Without an account identifier the events are written under account 0.
    void WriteAllEventsToDisk() { _provider->WriteAllDebugEventsToDisk(_account->Identifier().value_or(0)); }

    void TrackTutorialMainEnd() {
        TrackAdjustEvent(AnalyticsConstants::GameTutorialMainEndKey, AdjustToken::TutorialEnd);
    }
    void TrackRecruitPassCompleted() {
        TrackAdjustEvent(AnalyticsConstants::CompleteRecruitPassKey, AdjustToken::CompleteRecruitPass);
    }
    void TrackPvpBattleOver() { TrackAdjustEvent(AnalyticsConstants::PvpBattleOverKey, AdjustToken::PVP); }

private:
    // The key, not the token, decides whether a milestone counts as sent. Renaming a key makes
    // installs that have already reported it report it once more.
    void TrackAdjustEvent(std::string_view preferenceKey, std::string_view token);

    const Ref<AnalyticsProvider> _provider;
    const Ref<IAdjustService> _attribution;
    const Ref<OvrinNet::DisabledServices> _disabled;
    const Ref<OvrinNet::Preferences> _preferences;
    const Ref<OvrinNet::AccountInformation> _account;
};

}  // namespace Havrel
