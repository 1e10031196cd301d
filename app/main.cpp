// game DATA SETTINGS [FOLDER] [LINK]
//
// Plays the client that is packaged in DATA. SETTINGS is a JSON file that is laid over its configuration, and
// tells where the servers are. FOLDER keeps all that the client stores, in place of the user's own folders.
// LINK is one of the game's own, such as a friend's invitation.

#include <filesystem>
#include <fmt/format.h>

#include "app/Client.h"
#include "backend/login/kits/ScriptedKits.h"
#include "backend/values/Values.h"
#include "engine/files/FolderLock.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "engine/objects/GameObject.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"
#include "serialization/loose/LooseJson.h"

namespace Havrel {
namespace {

constexpr const char* Product = "havrel";
constexpr const char* Title = "Havrel";

LooseMap ReadSettings(const std::string& path) {
    const auto text = ReadFile(path);
    if (!text) throw IOException("There is no " + path);
    return OvrinNet::FromJsonValue<LooseMap>(ParseJson(*text));
}

void Play(std::span<char* const> arguments, std::string link) {
    Platform platform =
        arguments.size() > 2 ? Platform::Desktop(Product, arguments[2]) : Platform::Desktop(Product);
    // Two at once would each write over the keys to the other's account.
    const auto lock = FolderLock::TryTake(platform.PersistentDataFolder);
    // The one that runs follows a link that is left here. Nobody else can write into the player's folder.
    const std::filesystem::path lateLink = platform.PersistentDataFolder + "/link";
    if (!lock && !link.empty()) return WriteFile(lateLink, link);
    if (!lock) throw InvalidOperationException("The game is running already.");
    platform.DataFolder = arguments[0];
    platform.LaunchAddress = std::move(link);
    Client client(std::move(platform),
                  {.Configuration = ReadSettings(arguments[1]), .BackendServices = OvrinNet::ScriptedKits()});
    const auto window = Window::Open(Title);
    if (!window) throw NotSupportedException("There is no display to play on.");
    window->Play(client.Frames(), [&] {
        std::error_code failure;  // a folder that is locked doesn't end the game
        const auto late = std::filesystem::exists(lateLink, failure) ? ReadFile(lateLink) : std::nullopt;
        if (!late || !std::filesystem::remove(lateLink, failure)) return;
        window->CallToFront();
        client.Frames().ActivateDeepLink(*late);
    });
}

/// In a window of its own, until the player closes it: whoever starts the game by its icon sees no terminal.
void Show(const std::string& message) {
    FrameLoop frames;
    const auto window = Window::Open(Title);
    if (!window) return;
    GameObject* const page = GameObject::CreateRect("Page");
    page->AddComponent<Canvas>();
    page->AddComponent<CanvasScaler>();
    auto* const label = GameObject::CreateRect("Message", page->GetTransform())->AddComponent<Label>();
    label->GetRectTransform()->SetAnchors({0.1f, 0}, {0.9f, 1});
    label->SetAlignment(TextAlignment::Center);
    label->SetFontSize(56);
    label->SetRichText(false);
    label->SetText(message);
    window->Play(frames);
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
        Havrel::Show(failure.what());
        return 1;
    }
}
