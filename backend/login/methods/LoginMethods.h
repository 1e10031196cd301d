#pragma once

#include "backend/login/kits/AppleBridge.h"
#include "backend/login/methods/LoginService.h"

namespace OvrinNet {

class AppleTirro1Authenticator;
class FacebookTirro1Authenticator;
class GameCenterTirro1Authenticator;
class GoogleTirro1Authenticator;
class LoginServiceApple;
class LoginServiceFacebook;
class LoginServiceGameCenter;
class LoginServiceGoogle;
class LoginServiceVisitor;

/// The guest: an account that is bound to nothing but a key on the device.
class Visitor final : public LoginService {
public:
    static constexpr const char* Id = "Visitor";

    Visitor(Ref<LoginContext> context, Ref<LoginServiceVisitor> proofs);

    bool IsValid() const override { return true; }
    bool IsMandatory() const override { return true; }
    void OnAccountStripped() override;

private:
    std::optional<std::string> UserOf(const GetCredentialsResponse& credentials) const override;
    void OnFound(const GetCredentialsResponse& credentials) override;

    const Ref<LoginServiceVisitor> _visitor;
};

class Facebook final : public LoginService {
public:
    static constexpr const char* Id = "Facebook";

    Facebook(Ref<LoginContext> context, Ref<LoginServiceFacebook> proofs,
             Ref<FacebookTirro1Authenticator> connector);

    bool IsValid() const override { return IsOfAge(); }

private:
    std::optional<std::string> UserOf(const GetCredentialsResponse& credentials) const override;
};

class Google final : public LoginService {
public:
    static constexpr const char* Id = "Google";

    Google(Ref<LoginContext> context, Ref<LoginServiceGoogle> proofs,
           Ref<GoogleTirro1Authenticator> connector);

    bool IsValid() const override { return true; }
    bool CanAutoLogin() const override { return IsOfAge(); }

private:
    std::optional<std::string> UserOf(const GetCredentialsResponse& credentials) const override;
};

class GameCenter final : public LoginService {
public:
    static constexpr const char* Id = "GameCenter";

    GameCenter(Ref<LoginContext> context, Ref<LoginServiceGameCenter> proofs,
               Ref<GameCenterTirro1Authenticator> connector);

    bool IsValid() const override;
    bool CanAutoLogin() const override { return IsValid(); }

private:
    std::optional<std::string> UserOf(const GetCredentialsResponse& credentials) const override;

    const Ref<GameCenterTirro1Authenticator> _gameCenter;
};

class Apple final : public LoginService {
public:
    static constexpr const char* Id = "Apple";

    Apple(Ref<LoginContext> context, Ref<LoginServiceApple> proofs, Ref<AppleTirro1Authenticator> connector);

    bool IsValid() const override;

    OvrinNet::AuthenticationState AuthenticationState() const;
    /// What the system has said of the latest sign-in that failed.
    std::string GetError() const;
    /// Brings `AuthenticationState` up to date.
    Routine GetAuthenticationState(std::string userId);

private:
    std::optional<std::string> UserOf(const GetCredentialsResponse& credentials) const override;
    void OnLoginEnded(const OvrinNet::LoginTask& login) override;
    void OnAddCredentialEnded(const OvrinNet::AddCredentialTask& adding) override;

    const Ref<AppleTirro1Authenticator> _apple;
};

}  // namespace OvrinNet
