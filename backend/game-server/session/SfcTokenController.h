#pragma once

#include <memory>
#include <optional>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

class BackendClock;
class NetworkBehaviorInformation;
class Preferences;
class SfcEndpoint;
class SfcToken;
struct GameUpdateToken;
struct SfcConnectivityStateArgs;

struct TokenResult {
    bool TokenUpdated = false;
    /// The service by which the player signed in didn't vouch for him.
    bool ThirdPartyBumped = false;
};

/// Takes the tokens that the game server pushes, and keeps the latest from run to run.
class SfcTokenController final : public Trackable {
public:
    SfcTokenController(Ref<BackendClock> clock, Ref<NetworkBehaviorInformation> behavior,
                       Ref<Preferences> preferences, Ref<SfcEndpoint> endpoint, Ref<SfcToken> token);

    /// For the first token of the present connection. Cancelled when that ends, or after the setting
    /// "SfcWaitForTokenTimeout"; failed when there never was one.
    Task<TokenResult> WaitForTokenAsync();

private:
    void OnConnectivityChanged(const SfcConnectivityStateArgs& change);
    void OnToken(const GameUpdateToken& pushed);
    void EndWait(std::optional<TokenResult> result);

    const Ref<BackendClock> _clock;
    const Ref<NetworkBehaviorInformation> _behavior;
    const Ref<Preferences> _preferences;
    const Ref<SfcToken> _token;

    std::optional<TaskCompletionSource<TokenResult>> _completion;
    std::shared_ptr<void> _deadline;
};

}  // namespace OvrinNet
