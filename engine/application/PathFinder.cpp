/*
 * Turns the folders that the application or Android reports into absolute paths. The plain getters
 * go through Fix, which refuses an empty path, while the internal and external ones ask the
 * activity by the name of a method. Without an activity or an answer, the internal ones fall back
 * to the plain getters and the external ones return nothing.
 */
#include "engine/application/PathFinder.h"

#include "core/errors/Errors.h"
#include "engine/application/AndroidUtilities.h"
#include "engine/application/Application.h"
#include "engine/application/PlatformObject.h"
#include "support/system/PathUtilities.h"

namespace Ovrin::PathFinder {
namespace {

using Ostrel::Application;
using Ostrel::PlatformObject;

std::string Fix(const std::string& path) {
    // An empty path would lead to wherever the program was started.
    if (path.empty()) throw NotSupportedException("The application has no such folder.");
    return PathUtilities::GetAbsolutePath(path);
}

/// Asks the activity for a folder. The external ones may be absent.
std::optional<std::string> AskActivity(const char* method,
                                       const std::vector<PlatformObject::Value>& arguments) {
    const auto activity = AndroidUtilities::GetActivity();
    if (!activity) return std::nullopt;
    const auto answer = activity->Call(method, arguments);
    // An answer that holds no object and one that holds a null object both mean that there is no
    // folder. The null test comes second, as it reads through the pointer.
    const auto* file = std::get_if<std::shared_ptr<PlatformObject>>(&answer);
    if (!file || !*file) return std::nullopt;
    return std::get<std::string>((*file)->Call("getAbsolutePath", {}));
}

}  // namespace

std::string Data() { return Fix(Application::DataPath()); }
std::string PersistentData() { return Fix(Application::PersistentDataPath()); }
std::string TemporaryCache() { return Fix(Application::TemporaryCachePath()); }

std::string PersistentDataInternal() {
    const auto folder = AskActivity("getFilesDir", {});
    return folder ? *folder : PersistentData();
}
std::optional<std::string> PersistentDataExternal() {
    // The Android method takes the type of files wanted; the empty value names none.
    return AskActivity("getExternalFilesDir", {PlatformObject::Value()});
}

std::string TemporaryCacheInternal() {
    const auto folder = AskActivity("getCacheDir", {});
    return folder ? *folder : TemporaryCache();
}
std::optional<std::string> TemporaryCacheExternal() { return AskActivity("getExternalCacheDir", {}); }

}  // namespace Ovrin::PathFinder
