#pragma once

#include "backend/core/session/LegislationState.h"
#include "backend/services/status/StatusInfo.h"

namespace OvrinNet {

class IDataPrivacy;
class IGameServer;
class Preferences;
class SessionInformation;
class TirroTime;

/// What both laws work with.
struct LegislationContext final : Trackable {
    LegislationContext(Ref<OvrinNet::Preferences> preferences, Ref<WebServices::StatusInfo> status,
                       Ref<IDataPrivacy> privacy, Ref<DisabledServices> disabled,
                       Ref<SessionInformation> session, Ref<TirroTime> time, Ref<IGameServer> gameServer)
        : Preferences(preferences),
          Status(status),
          Privacy(privacy),
          Disabled(disabled),
          Session(session),
          Time(time),
          GameServer(gameServer) {}

    const Ref<OvrinNet::Preferences> Preferences;
    const Ref<WebServices::StatusInfo> Status;
    const Ref<IDataPrivacy> Privacy;
    const Ref<DisabledServices> Disabled;
    const Ref<SessionInformation> Session;
    const Ref<TirroTime> Time;
    const Ref<IGameServer> GameServer;
};

/// A law that protects children, and whether the player is one by it. The answer is kept on the device and
/// told to the server; what the server knows of the account wins over an answer that it has already been
/// told.
class Legislation : public Trackable {
public:
    LegislationState CurrentState() const noexcept { return _settings.CurrentState; }
    /// Whether it is known not to restrict the player.
    bool IsDisabled() const noexcept {
        return CurrentState() == LegislationState::Inactive || CurrentState() == LegislationState::Overage;
    }
    bool IsServiceActive() const;
    bool IsInLegislationCountry() const { return AgeLimit().has_value(); }
    /// 0 where it doesn't apply.
    int ChildLegalAgeLimit() const { return AgeLimit().value_or(0); }

    /// Whether the player has to be asked. Where he needn't be, this settles the state.
    bool RequiresGate();
    /// His answer. An `InvalidOperationException` unless it is an answer, and one is wanted.
    void SetState(LegislationState state);

    /// Tells the server an answer that it doesn't know yet, or forgets to.
    void OnBootstrapSuccess(bool send = true);
    /// Until the game is started again.
    void ResetStateAfterAccountSwitch() noexcept { _settings.CurrentState = LegislationState::Unknown; }

protected:
    using AgeLimits = WebServices::StatusStruct::AgeLimits;

    struct Law {
        std::string_view PreferenceKey;
        std::string_view ServiceName;
        std::optional<AgeLimits> WebServices::StatusStruct::*Countries;
        /// Unless the status service lists them.
        AgeLimits UsualCountries;
    };

    Legislation(Ref<LegislationContext> context, Law law);

private:
    struct SavedSettings {
        LegislationState CurrentState = LegislationState::Unknown;
        std::string Country;

        FieldTable Fields() { return {{"CurrentState", CurrentState}, {"Country", Country}}; }
    };

    std::optional<int> AgeLimit() const;
    void SaveState(LegislationState state);
    void OnSessionChanged(std::string_view property);

    const LegislationContext& _context;
    const Law _law;
    SavedSettings _settings;
    bool _pendingChange = false;
};

class Coppa final : public Legislation {
public:
    explicit Coppa(Ref<LegislationContext> context)
        : Legislation(std::move(context),
                      {"Coppa", "COPPA", &WebServices::StatusStruct::CoppaCountries, {{"US", 13}}}) {}
};

class Gdpr final : public Legislation {
public:
    explicit Gdpr(Ref<LegislationContext> context)
        : Legislation(std::move(context), {"Gdpr", "GDPR", &WebServices::StatusStruct::GdprCountries, {}}) {}
};

}  // namespace OvrinNet
