#include "engine/application/Application.h"

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"

namespace Ostrel {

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

std::shared_ptr<PlatformObject> Application::CurrentActivity() { return Engine::Current().Platform.Activity; }

void Application::Quit() { Engine::Current().IsQuitting = true; }

}  // namespace Ostrel
