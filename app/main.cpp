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

void Play(std::span<char* const> arguments) {
    const std::string last = arguments.back();
    const bool hasLink = last.find("://") != last.npos;
    if (hasLink) arguments = arguments.first(arguments.size() - 1);
    Platform platform =
        arguments.size() > 2 ? Platform::Desktop(Product, arguments[2]) : Platform::Desktop(Product);
    platform.DataFolder = arguments[0];
    if (hasLink) platform.LaunchAddress = last;
    Client client(std::move(platform),
                  {.Configuration = ReadSettings(arguments[1]), .BackendServices = OvrinNet::ScriptedKits()});
    const auto window = Window::Open("Havrel");
    if (!window) throw NotSupportedException("There is no display to play on.");
    window->Play(client.Frames());
}

}  // namespace
}  // namespace Havrel

int main(int count, char** arguments) {
    if (count < 3 || count > 5) {
        fmt::print(stderr, "Usage: game DATA SETTINGS [FOLDER] [LINK]\n");
        return 2;
    }
    try {
        Havrel::Play({arguments + 1, arguments + count});
        return 0;
    } catch (const std::exception& failure) {
        fmt::print(stderr, "game: {}\n", failure.what());
        return 1;
    }
}
