#pragma once

#include "backend/values/Values.h"

namespace OvrinNet::WebServices {

/// What the status service tells of the backend, and of where the player seems to be.
struct StatusStruct {
    /// The age limit for each country's code.
    using AgeLimits = OrderedDictionary<std::string, int>;

    std::int64_t Timestamp = 0;
    /// Why it is offline.
    std::string Message{};
    /// Whether it is online.
    bool Status = false;
    std::string Continent{};
    std::string Country{};
    std::string City{};
    std::string Subdivision1{};
    std::string Subdivision2{};
    std::string Postal{};
    std::vector<std::string> DisableServices{};
    std::string Hostname{};
    /// Of the game server, as is `Fqdn`.
    int Port = 0;
    std::string Fqdn{};
    /// Of this build.
    std::string State{};
    std::string PlinzoFqdn{};
    int PlinzoPort = 0;
    std::string AssetsVersion{};
    std::string TosUrl{};
    std::string PresenceFqdn{};
    int PresencePort = 0;
    std::string MatchmakingFqdn{};
    int MatchmakingPort = 0;
    std::string ChatFqdn{};
    int ChatPort = 0;
    std::optional<AgeLimits> CoppaCountries{};
    std::optional<AgeLimits> GdprCountries{};

    FieldTable Fields() {
        return {{"Timestamp", Timestamp},
                {"Message", Message},
                {"Status", Status},
                {"Continent", Continent},
                {"Country", Country},
                {"City", City},
                {"Subdivision1", Subdivision1},
                {"Subdivision2", Subdivision2},
                {"Postal", Postal},
                {"DisableServices", DisableServices},
                {"Hostname", Hostname},
                {"Port", Port},
                {"Fqdn", Fqdn},
                {"State", State},
                {"PlinzoFqdn", PlinzoFqdn},
                {"PlinzoPort", PlinzoPort},
                {"AssetsVersion", AssetsVersion},
                {"TosUrl", TosUrl},
                {"PresenceFqdn", PresenceFqdn},
                {"PresencePort", PresencePort},
                {"MatchmakingFqdn", MatchmakingFqdn},
                {"MatchmakingPort", MatchmakingPort},
                {"ChatFqdn", ChatFqdn},
                {"ChatPort", ChatPort},
                {"CoppaCountries", CoppaCountries, Field::Optional},
                {"GdprCountries", GdprCountries, Field::Optional}};
    }
};

}  // namespace OvrinNet::WebServices
