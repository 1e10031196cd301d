/*
 * Gives static access to what the current engine holds: the facts and functions of the platform,
 * and the state of the application. Nothing is kept here, so each call asks for the current engine
 * anew, and a returned reference leads into that engine. The functions that a platform may leave
 * empty are checked before they are called.
 */
#include "engine/application/Application.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/log/Debug.h"
#include "engine/loop/Engine.h"
#include "support/text/UrlUtility.h"

namespace Ostrel {

const std::string& Application::ProductName() { return Engine::Current().Platform.ProductName; }

const std::string& Application::Identifier() { return Engine::Current().Platform.Identifier; }

const std::string& Application::Version() { return Engine::Current().Platform.Version; }

ApplicationOptions& Application::Options() { return Engine::Current().Application.Options; }

const std::string& Application::DataPath() { return Engine::Current().Platform.DataFolder; }

const std::string& Application::PersistentDataPath() {
    return Engine::Current().Platform.PersistentDataFolder;
}

const std::string& Application::TemporaryCachePath() {
    return Engine::Current().Platform.TemporaryCacheFolder;
}

void Application::OpenLink(const std::string& url) {
    const auto& open = Engine::Current().Platform.OpenLink;
    if (!open) throw NotSupportedException("Links can't be opened here.");
    open(url);
}

bool Application::OpenWebLink(const std::string& url) {
    // Checked before the platform is asked, so a refused address gives false even where links
    // can't be opened at all.
    if (!UrlUtility::IsWebAddress(url)) {
        Debug::LogWarning(fmt::format("'{}' is no web address and is not opened.", url));
        return false;
    }
    // Only the lack of a way to open links becomes false; anything else that the platform's
    // function throws passes through.
    try {
        OpenLink(url);
        return true;
    } catch (const NotSupportedException& error) {
        Debug::LogWarning(error.what());
        return false;
    }
}

std::string& Application::AbsoluteUrl() { return Engine::Current().Application.AbsoluteUrl; }

Event<std::string>& Application::DeepLinkActivated() {
    return Engine::Current().Application.DeepLinkActivated;
}

Event<>& Application::LowMemory() { return Engine::Current().Application.LowMemory; }

std::shared_ptr<PlatformObject> Application::CurrentActivity() { return Engine::Current().Platform.Activity; }

std::shared_ptr<PlatformClasses> Application::Classes() { return Engine::Current().Platform.Classes; }

void Application::ForceCrash() {
    // Where the platform offers no way to crash, the caller gets an exception that it can catch.
    const auto& crash = Engine::Current().Platform.Crash;
    if (!crash) throw NotSupportedException("The game can't be made to crash here.");
    crash();
}

// Sets a flag and returns, so the code after the call still runs.
void Application::Quit() { Engine::Current().IsQuitting = true; }

}  // namespace Ostrel
