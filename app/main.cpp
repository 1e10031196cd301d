// game DATA SETTINGS [FOLDER] [LINK]
//
// Plays the client that is packaged in DATA. SETTINGS is a JSON file that is laid over its configuration, and
// tells where the servers are. FOLDER keeps all that the client stores, in place of the user's own folders.
// LINK is one of the game's own, such as a friend's invitation.

#include <fmt/format.h>

#include "app/Client.h"
#include "backend/login/kits/ScriptedKits.h"
#include "backend/values/Values.h"
#include "engine/files/ReadFile.h"
#include "engine/window/Window.h"
#include "serialization/loose/LooseJson.h"

namespace Havrel {
namespace {

constexpr const char* Product = "havrel";

LooseMap ReadSettings(const std::string& path) {
    const auto text = ReadFile(path);
    if (!text) throw IOException("There is no " + path);
    return OvrinNet::FromJsonValue<LooseMap>(ParseJson(*text));
}

void Play(std::span<char* const> arguments, std::string link) {
    Platform platform =
        arguments.size() > 2 ? Platform::Desktop(Product, arguments[2]) : Platform::Desktop(Product);
    platform.DataFolder = arguments[0];
    platform.LaunchAddress = std::move(link);
    Client client(std::move(platform),
                  {.Configuration = ReadSettings(arguments[1]), .BackendServices = OvrinNet::ScriptedKits()});
    const auto window = Window::Open("Havrel");
    if (!window) throw NotSupportedException("There is no display to play on.");
    window->Play(client.Frames());
}

}  // namespace
}  // namespace Havrel

int main(int count, char** values) {
    std::span<char* const> arguments(values + 1, values + count);
    std::string link;
    if (!arguments.empty() && std::string_view(arguments.back()).find("://") != std::string_view::npos) {
        link = arguments.back();
        arguments = arguments.first(arguments.size() - 1);
    }
    if (arguments.size() < 2 || arguments.size() > 3) {
        fmt::print(stderr, "Usage: game DATA SETTINGS [FOLDER] [LINK]\n");
        return 2;
    }
    try {
        Havrel::Play(arguments, std::move(link));
        return 0;
    } catch (const std::exception& failure) {
        fmt::print(stderr, "game: {}\n", failure.what());
        return 1;
    }
}
