/*
 * Settles whether a law restricts the player, from the country, the saved answer, the player's
 * reply at the gate and what the session reports. `RequiresGate` comes first, and `SetState` is
 * accepted only while the state is still unknown. A state that goes through `SaveState` stays
 * pending until `OnBootstrapSuccess` sends or drops it, and meanwhile changes of the session are
 * ignored. Nothing is decided before the status service has answered, because the country comes
 * from there.
 */
#include "backend/login/gates/Legislation.h"

#include "backend/core/session/SessionInformation.h"
#include "backend/core/time/TirroTime.h"
#include "backend/game-server/IGameServer.h"
#include "backend/game-server/commands/AccountCommands.h"
#include "backend/login/privacy/IDataPrivacy.h"
#include "backend/storage/Preferences.h"

namespace OvrinNet {
namespace {

/// The server wants a date of birth, and the player has only said that he is old enough.
constexpr std::chrono::milliseconds AssumedAdultAge = std::chrono::days(7320);

}  // namespace

Legislation::Legislation(Ref<LegislationContext> context, Law law)
    : _context(*context),
      _law(std::move(law)),
      _settings(_context.Preferences->TryGet<SavedSettings>(_law.PreferenceKey).value_or(SavedSettings())) {
    _context.Session->PropertyChanged +=
        {this, [this](const auto&, std::string_view property) { OnSessionChanged(property); }};
}

bool Legislation::IsServiceActive() const { return !_context.Disabled->IsDisabled(_law.ServiceName); }

bool Legislation::RequiresGate() {
    if (CurrentState() != LegislationState::Unknown || !_context.Status->Info()) return false;
    if (!IsServiceActive()) {
        // Set in memory only: a service that is switched off now leaves the saved answer on the
        // device as it was.
        _settings.CurrentState = LegislationState::Inactive;
    } else if (!IsInLegislationCountry()) {
        SaveState(LegislationState::Overage);
    }
    return CurrentState() == LegislationState::Unknown;
}

void Legislation::SetState(LegislationState state) {
    if (const auto& status = _context.Status->Info(); !status || status->State.empty())
        throw InvalidOperationException(
            "You need to do a status check before settings the legislation state");
    if (state == LegislationState::Unknown)
        throw InvalidOperationException("You need to set a value other than Unknown");
    if (CurrentState() != LegislationState::Unknown)
        throw InvalidOperationException("The legislation does not require to be set currently");
    SaveState(state);
}

void Legislation::OnBootstrapSuccess(bool send) {
    // The exchange has to stand first: it clears the mark even when `send` is false, which is how
    // an unsent answer is forgotten.
    if (!std::exchange(_pendingChange, false) || !send || CurrentState() == LegislationState::Inactive)
        return;
    const auto request = std::make_shared<UpdateUserInfoRequest>();
    // For `Overage` the date lies 7320 days back, which is 632,448,000,000 ms or about 20 years.
    // Otherwise it is the present moment, an age of zero.
    request->AccountBirthDate = _context.Time->CurrentUnixTimestamp() -
                                (CurrentState() == LegislationState::Overage ? AssumedAdultAge.count() : 0);
    _context.GameServer->Send(request);
}

std::optional<int> Legislation::AgeLimit() const {
    const auto& status = _context.Status->Info();
    if (!status) return std::nullopt;
    // A list from the status service replaces the usual one and isn't merged with it. If COPPA's
    // usual list has US at 13 and the service lists only CA, a player in the US has no limit.
    const std::optional<AgeLimits>& listed = (*status).*_law.Countries;
    return (listed ? *listed : _law.UsualCountries).TryGet(status->Country);
}

// Callers must have checked that there is a status, since its country is read here. `Inactive`
// returns before that, and is neither saved nor passed on to the privacy settings.
void Legislation::SaveState(LegislationState state) {
    _settings.CurrentState = state;
    _pendingChange = true;
    if (state == LegislationState::Inactive) return;
    _settings.Country = _context.Status->Info()->Country;
    _context.Preferences->Set(_law.PreferenceKey, ToJsonValue(_settings));
    _context.Preferences->SaveToDisk();
    _context.Privacy->SetUnderageOptOutStatus(state == LegislationState::Underage);
}

void Legislation::OnSessionChanged(std::string_view property) {
    if ((!property.empty() && property != "AgeStatus") || _pendingChange || !_context.Status->Info()) return;
    const UpdateSessionInformation& session = _context.Session->Current();
    if (session.AgeStatus != LegislationState::Unknown) {
        if (session.AgeStatus != CurrentState() && IsInLegislationCountry()) SaveState(session.AgeStatus);
    } else if (session.NewAccount == true) {
        // The server can't know a new account's answer yet, so the one on the device is marked for
        // sending. For an older account the state becomes unknown instead, and `RequiresGate` can
        // ask again.
        _pendingChange = true;
    } else {
        _settings.CurrentState = LegislationState::Unknown;
    }
}

}  // namespace OvrinNet
