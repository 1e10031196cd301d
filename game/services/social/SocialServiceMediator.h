#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "support/time/DateTime.h"

namespace Havrel {

class Context;
class ISocialNavigation;

/// What the social layer asks of the rest of the client all the time.
class SocialServiceMediator {
public:
    explicit SocialServiceMediator(Ref<Context> root) : _root(std::move(root)) {}

    /// The device may have to follow other topics of push messages.
    Event<> PushTopicsChanged;

    Context& Root() const { return *_root; }
    ISocialNavigation& Navigation() const;

    /// 0 before the first login.
    std::int64_t GetAccountId() const;
    DateTime GetCurrentNetworkDateTime() const;
    bool IsServiceDisabled(std::string_view service) const;
    /// The player's name with the phone's game services; empty unless this account is signed in to them.
    std::string GetGameServicesName() const;

private:
    const Ref<Context> _root;
};

}  // namespace Havrel
