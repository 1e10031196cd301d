/*
 * Passes each call on to the settings of the current engine, so the class holds no state of its
 * own. Setters and deletions change what is in memory, and Save is the call that writes it out.
 */
#include "engine/application/PlayerSettings.h"

#include "engine/loop/Engine.h"

namespace Ostrel {

// The type of the default picks the type looked for, so a key stored as the float 2 isn't
// converted but reads as the default.
int PlayerSettings::GetInt(const std::string& key, int defaultValue) {
    return Engine::Current().Settings.Get(key, defaultValue);
}

float PlayerSettings::GetFloat(const std::string& key, float defaultValue) {
    return Engine::Current().Settings.Get(key, defaultValue);
}

std::string PlayerSettings::GetString(const std::string& key, const std::string& defaultValue) {
    return Engine::Current().Settings.Get(key, defaultValue);
}

void PlayerSettings::SetInt(const std::string& key, int value) { Engine::Current().Settings.Set(key, value); }

void PlayerSettings::SetFloat(const std::string& key, float value) {
    Engine::Current().Settings.Set(key, value);
}

void PlayerSettings::SetString(const std::string& key, std::string value) {
    Engine::Current().Settings.Set(key, std::move(value));
}

bool PlayerSettings::HasKey(const std::string& key) { return Engine::Current().Settings.Has(key); }

void PlayerSettings::DeleteKey(const std::string& key) { Engine::Current().Settings.Delete(key); }

void PlayerSettings::DeleteAll() { Engine::Current().Settings.Clear(); }

void PlayerSettings::Save() {
    Guarded([] { Engine::Current().Settings.Save(); });
}

}  // namespace Ostrel
