/*
 * Keeps an account's settings in a file of its own. Load opens the file and fills Settings,
 * storing the defaults when it finds none; until then Save does nothing.
 */
#include "game/services/app-core/settings/GameSettings.h"

#include <fmt/format.h>

#include "backend/core/session/AccountInformation.h"
#include "backend/services/status/StatusInfo.h"
#include "backend/storage/directories/DirectoryManager.h"
#include "data/logging/HvLogger.h"

namespace Havrel {
namespace {

constexpr std::string_view SettingsKey = "Settings";

}  // namespace

void GameSettings::Load() {
    const std::int64_t account = _root->GetBinding<OvrinNet::AccountInformation>()->AccountId();
    // For account 42 the file is GameSettings.42.json. Another Load drops the former object and
    // opens the file of the account known by then.
    _gameSettings.emplace(_root->GetBinding<OvrinNet::DirectoryManager>(),
                          fmt::format("GameSettings.{}.json", account));
    const auto stored = _gameSettings->TryGet<Values>(SettingsKey);
    Settings = stored.value_or(Values());
    if (stored) return;
    HvLogger::LogHvWarning(fmt::format("No game settings found for account {}. Creating Default.", account));
    Save();
}

void GameSettings::Save() {
    if (!_gameSettings) return;
    _gameSettings->SetStructure(SettingsKey, Settings);
    _gameSettings->SaveToDisk();
}

const std::string& GameSettings::GetCountry() {
    if (!Settings.Country.empty()) return Settings.Country;
    // Asked until a status is there, then kept with the settings; without one the result is empty
    // and the next call tries again.
    if (const auto& status = _root->GetBinding<OvrinNet::WebServices::StatusInfo>()->Info()) {
        Settings.Country = status->Country;
        Save();
    }
    return Settings.Country;
}

}  // namespace Havrel
