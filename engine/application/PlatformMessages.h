#pragma once

#include <string>
#include <string_view>

#include "core/events/Event.h"

namespace Ostrel {

/// Texts that the phone's native plug-ins send to the game, each to a named receiver on a named object.
///
///     PlatformMessages::For("Bridge", "OnSignedIn") += Bind<&Bridge::OnSignedIn>(this);
class PlatformMessages {
public:
    static Event<std::string>& For(std::string_view objectName, std::string_view receiver);

    /// For the main thread. A text that nobody listens for is dropped.
    static void Deliver(std::string_view objectName, std::string_view receiver, const std::string& text);
};

}  // namespace Ostrel
