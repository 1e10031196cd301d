/*
 * Gathers the facts of a desktop machine from a stored id, the system's name and the environment.
 * What can't be found out keeps the default of `Device`.
 */
#include "engine/application/Device.h"

#include <cstdlib>
#include <filesystem>
#include <fmt/core.h>
#include <sys/utsname.h>

#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "engine/log/Debug.h"
#include "support/bytes/Guid.h"
#include "support/text/Text.h"

namespace Ostrel {
namespace {

// Digits must be in lower case. A stored id with a line break after it has 33 characters and
// doesn't count.
bool IsId(std::string_view text) {
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

std::string LastingId(const std::string& folder) {
    const std::string path = folder + "/device-id";
    // A missing or empty file leads to a new id without a word; only one with other content is
    // reported as damaged.
    if (std::string stored = ReadFile(path).value_or(""); IsId(stored)) {
        return stored;
    } else if (!stored.empty()) {
        Debug::LogWarning(path + " was damaged. From now on, this device has a new id.");
    }
    // Without its dashes the id has the 32 digits that `IsId` demands, or the next run would
    // replace it.
    std::string id = ReplaceAll(Guid::New().ToString(), "-", "");
    WriteFile(path, id);
    return id;
}

/// The user's locale without its encoding, or none for the one that means no choice.
std::optional<std::string> ChosenLocale() {
    // The first variable that is set and not empty decides, in the order of their precedence:
    // "de_CH.UTF-8" gives "de_CH". A "C" ends the search too, so LC_ALL=C gives none whatever LANG
    // says.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const value = std::getenv(variable);
        if (!value || !*value) continue;
        const std::string_view text = value;
        const std::string_view locale = text.substr(0, text.find_first_of(".@"));
        if (locale == "C" || locale == "POSIX") break;
        return std::string(locale);
    }
    return std::nullopt;
}

}  // namespace

Device Device::Desktop(const std::string& persistentDataFolder) {
    Device device;
    device.UniqueId = LastingId(persistentDataFolder);
    if (utsname system; uname(&system) == 0) {
        device.OperatingSystem = fmt::format("{} {} {}", system.sysname, system.release, system.machine);
    }
    device.Locale = ChosenLocale().value_or(device.Locale);
    return device;
}

// "de_CH" gives "CH", and "de" gives an empty string.
std::string Device::Country() const {
    const std::size_t separator = Locale.find('_');
    return separator == Locale.npos ? "" : Locale.substr(separator + 1);
}

}  // namespace Ostrel
