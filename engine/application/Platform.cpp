/*
 * Describes a Linux desktop to the game by filling in a Platform. Both Desktop overloads choose
 * the folders and leave the rest to DesktopIn, which creates them, reads facts such as the memory
 * size once, and stores functions for what must be asked anew, such as the network. So making a
 * Platform touches the disk, and a folder that can't be created ends in an IOException.
 */
#include "engine/application/Platform.h"

#include <cstdlib>
#include <filesystem>
#include <fmt/core.h>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>
#include <netdb.h>
#include <random>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include "core/errors/Errors.h"
#include "engine/application/SystemInfo.h"

extern char** environ;

namespace Ostrel {

namespace {

using std::filesystem::path;

/// The folder that a variable names, else the usual one in the user's home.
path UserFolder(const char* variable, const char* usual) {
    // A relative or empty value is passed over in favour of the home folder. With HOME=/home/user
    // and no XDG_DATA_HOME, the data folder is /home/user/.local/share.
    if (const char* const named = std::getenv(variable); named && path(named).is_absolute()) return named;
    const char* const home = std::getenv("HOME");
    return home ? path(home) / usual : std::filesystem::temp_directory_path();
}

std::string Provide(const path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) throw IOException(fmt::format("'{}' can't be created: {}", folder.string(), error.message()));
    return folder;
}

void OpenInBrowser(const std::string& url) {
    // An address begins with its scheme: anything else might be taken for an option.
    const auto colon = url.find(':');
    if (colon == 0 || colon == std::string::npos || !std::isalpha(static_cast<unsigned char>(url.front()))) {
        throw ArgumentException(fmt::format("'{}' is no address.", url), "url");
    }
    // posix_spawnp takes its arguments as pointers to changeable characters, so both strings are
    // copies.
    std::string program = "xdg-open";
    std::string address = url;
    char* const arguments[] = {program.data(), address.data(), nullptr};
    pid_t process = 0;
    const int error = posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments, environ);
    if (error != 0) throw NotSupportedException("No program to open links with was found.");
    // A child that has ended stays in the process table until it is waited for; the thread does so
    // without holding up the caller.
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
}

// With pages of 4096 bytes, 256 make a megabyte, so 4194304 pages give 16384. The size in bytes is
// never formed, as it could overflow a 32-bit long.
int MemorySize() { return static_cast<int>(sysconf(_SC_PHYS_PAGES) / (1024 * 1024 / sysconf(_SC_PAGESIZE))); }

InternetReachability FindNetwork() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return InternetReachability::NotReachable;
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> interfaces(first, &freeifaddrs);
    for (const ifaddrs* each = first; each; each = each->ifa_next) {
        // Masking with both flags but comparing with one demands that the interface is running and
        // isn't the loopback, which leads only to this machine.
        const bool isConnected = (each->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
        if (isConnected && each->ifa_addr) return InternetReachability::LocalAreaNetwork;
    }
    return InternetReachability::NotReachable;
}

bool CanResolve(const std::string& host) {
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), nullptr, nullptr, &found) != 0) return false;
    freeaddrinfo(found);
    return true;
}

Platform DesktopIn(const std::string& product, const path& persistent, const path& cache) {
    Platform platform;
    platform.ProductName = product;
    platform.DataFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    platform.PersistentDataFolder = Provide(persistent);
    platform.TemporaryCacheFolder = Provide(cache);
    // Takes the persistent folder, so that must be set first.
    platform.Device = Device::Desktop(platform.PersistentDataFolder);
    platform.OpenLink = &OpenInBrowser;
    platform.RandomSeed = std::random_device()();
    platform.SystemMemorySize = MemorySize();
    platform.InternetReachability = &FindNetwork;
    platform.ResolveHost = &CanResolve;
    platform.Crash = [] { std::abort(); };
    return platform;
}

}  // namespace

Platform Platform::Desktop(const std::string& product) {
    return DesktopIn(product, UserFolder("XDG_DATA_HOME", ".local/share") / product,
                     UserFolder("XDG_CACHE_HOME", ".cache") / product);
}

Platform Platform::Desktop(const std::string& product, const std::string& folder) {
    // Made absolute now, so that a later change of the working directory doesn't move the folders.
    const path root = std::filesystem::absolute(folder);
    return DesktopIn(product, root / "data", root / "cache");
}

}  // namespace Ostrel
