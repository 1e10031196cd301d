#pragma once

#include <optional>
#include <string>

#include "backend/storage/Preferences.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// What the player has chosen on this device, in a file for each account.
class GameSettings final : public Trackable {
public:
    struct Values {
        bool MusicEnabled = true;
        bool SfxEnabled = true;
        bool PowerSaverEnabled = false;
        std::string Country;

        OvrinNet::FieldTable Fields() {
            return {{"MusicEnabled", MusicEnabled},
                    {"SfxEnabled", SfxEnabled},
                    {"PowerSaverEnabled", PowerSaverEnabled},
                    {"Country", Country}};
        }
    };

    explicit GameSettings(Ref<Context> root) : _root(std::move(root)) {}

    /// The defaults until `Load`. Who changes one calls `Save`.
    Values Settings;

    /// Once the account is known.
    void Load();
    void Save();

    /// Where the status service first saw this account.
    const std::string& GetCountry();

private:
    const Ref<Context> _root;
    std::optional<OvrinNet::Preferences> _gameSettings;
};

}  // namespace Havrel
