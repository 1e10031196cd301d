/*
 * Finds the game server's host, cuts the environment's name out of it, and looks that name up in a
 * table for its enumeration value and colour. The functions build on one another and store no
 * result, so a call works from the host as it is at that moment.
 */
#include "game/services/app-core/diagnostics/SystemUtil.h"

#include <cmath>
#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/services/status/StatusInfo.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/system/CommandLine.h"
#include "support/text/LetterCase.h"

namespace Havrel::SystemUtil {
namespace {

// In the order of the enumeration.
constexpr struct {
    std::string_view Name;
    Color Shown;
} Environments[] = {{"", {1, 1, 1}},
                    {"test", {0.09f, 0.74f, 0.47f}},
                    {"polish", {0, 0.46f, 0.46f}},
                    {"stage", {0.57f, 0, 0.65f}},
                    {"liveops", {0.09f, 0.56f, 0.6f}},
                    {"prod", {0.84f, 0.08f, 0.11f}}};

}  // namespace

std::string GetServerUrl() {
    // The command line wins over the address that the network information has, and that over the
    // status info. An empty argument is passed over.
    if (const CommandLine& arguments = CommandLine::Global(); arguments.HasArgument("hostName")) {
        if (const auto& host = arguments.GetArgument("hostName"); host && !host->empty()) return *host;
    }
    if (const auto address = RootServices::Get<OvrinNet::NetworkInformation>()->GameServer())
        return address->Hostname;
    const auto& status = RootServices::Get<OvrinNet::WebServices::StatusInfo>()->Info();
    return status ? status->Fqdn : "";
}

std::string GetEnvironmentString() {
    const std::string host = GetServerUrl();
    const std::string prefix =
        RootServices::Get<OvrinNet::Configuration>()->GetString("EnvironmentHostPrefix");
    // Searching for an empty prefix would match at 0, so it is treated as not found.
    const std::size_t at = prefix.empty() ? host.npos : host.find(prefix);
    if (at == host.npos) return host;
    // With the prefix "gs-", the host "gs-liveops-01" leaves "liveops-01", then "liveops", and
    // comes out as "Liveops".
    const std::string_view rest = std::string_view(host).substr(at + prefix.size());
    const std::string_view name = rest.substr(0, rest.find('-'));
    // A name in capitals, such as "QA", stays as it is.
    if (name.empty() || name == ToUpper(name)) return std::string(name);
    return ToUpper(name.substr(0, 1)) + ToLower(name.substr(1));
}

Environment GetEnvironment() {
    const std::string name = ToLower(GetEnvironmentString());
    for (std::size_t index = 0; index < std::size(Environments); ++index) {
        if (Environments[index].Name == name) return static_cast<Environment>(index);
    }
    return Environment::Invalid;
}

// Invalid is index 0, so an unknown environment gets the white of the first row.
Color GetEnvironmentColor() { return Environments[static_cast<std::size_t>(GetEnvironment())].Shown; }

std::string GetColoredEnvironmentString() {
    const Color color = GetEnvironmentColor();
    // A share of 0.74 gives 188.7, which is rounded to 189 and printed as BD.
    const auto byte = [](float share) { return std::lround(share * 255); };
    return fmt::format("<color=#{:02X}{:02X}{:02X}{:02X}>{}</color>", byte(color.R), byte(color.G),
                       byte(color.B), byte(color.A), GetEnvironmentString());
}

}  // namespace Havrel::SystemUtil
