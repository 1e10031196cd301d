/*
 * Looks up the machine's canonical network name and keeps it for the life of the process. A failed
 * lookup throws and stores nothing, so the next call tries again.
 */
#include "support/system/HostUtilities.h"

#include <memory>
#include <netdb.h>
#include <unistd.h>

#include "core/errors/Errors.h"

namespace Ovrin::HostUtilities {
namespace {

std::string LookUp() {
    char name[256] = {};
    // The last byte is held back so that the name always ends in zero.
    if (gethostname(name, sizeof name - 1) != 0) throw IOException("The machine has no name.");
    addrinfo hints{};
    hints.ai_flags = AI_CANONNAME;
    addrinfo* found = nullptr;
    if (const int error = getaddrinfo(name, nullptr, &hints, &found)) throw IOException(gai_strerror(error));
    const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> release(found, &freeaddrinfo);
    return found->ai_canonname ? found->ai_canonname : name;
}

}  // namespace

const std::string& FullyQualifiedHostname() {
    static const std::string name = LookUp();
    return name;
}

}  // namespace Ovrin::HostUtilities
