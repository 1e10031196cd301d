/*
 * Registers all modules, then begins the start-up once the frame loop exists.
 */
#include "app/Client.h"

#include "app/Registrations.h"

namespace Havrel {

Client::Client(Platform platform, ClientOptions options)
    : _frames(std::move(platform)), _startUp(std::move(options)) {
    RegisterAllModules();
    _startUp.Start();
}

}  // namespace Havrel
