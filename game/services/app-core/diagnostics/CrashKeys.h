/*
 * Names the keys that describe the state of the game to the crash reporter. The setters pass their
 * values on to Set at once and keep nothing themselves, so a key is as fresh as the last call of
 * its setter.
 */
#pragma once

#include <string_view>

#include "data/logging/CrashReporter.h"
#include "engine/application/SystemLanguage.h"

namespace OvrinNet {
class IDeviceInformation;
}

/// What goes out with every crash report, to tell where the player was.
namespace Havrel::CrashKeys {

// Being noexcept, it ends the process if the reporter throws.
inline void Set(std::string_view key, std::string_view value) noexcept {
    CrashReporter::Current().SetCustomKey(key, value);
}

void SetStartupCustomKeys(OvrinNet::IDeviceInformation& device);
void SetMemorySize();
void SetPlayerLevel(int level);

// Sent as text, since Set takes no other kind of value.
inline void ApplicationFocused(bool focused) { Set("application_focused", focused ? "True" : "False"); }
inline void SetCurrentView(std::string_view view) { Set("current_view", view); }
inline void SetFtue(std::string_view step) { Set("ftue", step); }
inline void SetGameServerConnectivity(std::string_view state) { Set("game_server_connectivity", state); }
inline void SetGraphicsTier(std::string_view tier) { Set("graphics_tier", tier); }
inline void SetLanguage(SystemLanguage language) { Set("language", ToString(language)); }
inline void SetMissionName(std::string_view name) { Set("mission_name", name); }
inline void SetServerVersion(std::string_view version) { Set("game_server_version", version); }
inline void SetSessionID(std::string_view id) { Set("session_id", id); }

}  // namespace Havrel::CrashKeys
