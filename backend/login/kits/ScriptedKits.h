#pragma once

#include "backend/login/kits/IGameServicesKit.h"
#include "backend/login/kits/ISocialNetworkKit.h"
#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

class Configuration;

// Kits for where the real ones can't be had. Each signs in one user without asking anything, with a token
// that only the stand-in believes. The setting "ScriptedUsers" names him: {"Facebook": "robin", "Google":
// "kim"}.

inline std::string ScriptedTokenOf(const std::string& user) { return "token-of-" + user; }

/// What happens when the player is asked to sign in.
struct SignInScript {
    /// Without one, signing in fails.
    std::string User;
    bool Cancels = false;

protected:
    SignInScript(const Configuration& configuration, std::string_view method);

    /// Empty for a success, or for a cancellation.
    std::string SignIn();

    /// Empty while nobody is signed in.
    std::string _signedIn;
};

class ScriptedSocialNetworkKit final : public Trackable, public ISocialNetworkKit, public SignInScript {
public:
    explicit ScriptedSocialNetworkKit(Ref<Configuration> configuration)
        : SignInScript(*configuration, "Facebook") {}

    bool IsInitialized() const override { return _isInitialized; }
    void Init(std::function<void()> done) override;
    void ActivateApp() override {}
    void SetAdvertiserTrackingEnabled(bool) override {}
    bool IsLoggedIn() const override { return !_signedIn.empty(); }
    void LogInWithReadPermissions(const std::vector<std::string>&, Callback done) override {
        done({Cancels, SignIn()});
    }
    void LogOut() override { _signedIn.clear(); }
    std::optional<Token> CurrentAccessToken() const override;
    void CallGraph(std::string_view, std::string_view, Callback done) override { done(GraphResult); }

    /// Of every call to the graph.
    Result GraphResult;

private:
    bool _isInitialized = false;
};

class ScriptedGameServicesKit final : public Trackable, public IGameServicesKit, public SignInScript {
public:
    explicit ScriptedGameServicesKit(Ref<Configuration> configuration)
        : SignInScript(*configuration, "Google") {}

    void Activate(const Settings& settings) override { ActivatedWith = settings; }
    bool IsAuthenticated() const override { return !_signedIn.empty(); }
    std::string UserId() const override { return _signedIn; }
    std::string UserName() const override { return _signedIn; }
    void Authenticate(std::function<void(bool, const std::string&)> done) override;
    bool IsCancelled() const override { return Cancels; }
    void GetToken(std::function<void(bool)> done) override { done(IsAuthenticated()); }
    void SignOut() override { _signedIn.clear(); }
    std::string GetServerAuthCode() override { return ScriptedTokenOf(_signedIn); }
    void GetAnotherServerAuthCode(std::function<void(const std::string&)> done) override {
        done(GetServerAuthCode());
    }

    std::optional<Settings> ActivatedWith;
};

/// For the host to add to the backend's services.
std::vector<ServiceDefinition> ScriptedKits();

}  // namespace OvrinNet
