#include "stand-in/Features.h"

#include "stand-in/accounts/Sessions.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/platform/Storage.h"

namespace StandIn {

void AddFeatures(Commands& commands) {
    AddSessionCommands(commands);
    AddStorageCommands(commands);
    AddMailCommands(commands);
}

}  // namespace StandIn
