/*
 * Keeps an event for each pair of object and receiver names in the current engine's application,
 * so listeners and deliveries meet through equal names.
 */
#include "engine/application/PlatformMessages.h"

#include "engine/loop/Engine.h"

namespace Ostrel {

Event<std::string>& PlatformMessages::For(std::string_view objectName, std::string_view receiver) {
    return Engine::Current().Application.Receivers[{std::string(objectName), std::string(receiver)}];
}

void PlatformMessages::Deliver(std::string_view objectName, std::string_view receiver,
                               const std::string& text) {
    For(objectName, receiver)(text);
}

}  // namespace Ostrel
