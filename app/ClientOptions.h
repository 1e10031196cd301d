#pragma once

#include <functional>
#include <vector>

#include "runtime-kit/injection/Service.h"
#include "serialization/loose/LooseValue.h"

namespace Havrel {

class Context;

/// What the program, or a test, tells the client beside the files that come with it.
struct ClientOptions {
    /// In place of the backend configuration's own: the address of other servers, say.
    LooseMap Configuration;
    /// In place of the backend's own, or beside them: the kits of outside sign-in.
    std::vector<ServiceDefinition> BackendServices;
    /// Called with each new root before it starts, for a test to bind something else.
    std::function<void(Context& root)> PrepareRoot;
};

}  // namespace Havrel
