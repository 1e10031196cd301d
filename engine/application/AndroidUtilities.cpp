/*
 * Calls methods of the activity that shows the game. The functions that need one go through
 * `RequireActivity`, which turns a missing activity into an exception before anything is called on
 * it.
 */
#include "engine/application/AndroidUtilities.h"

#include "core/errors/Errors.h"
#include "engine/application/Application.h"
#include "engine/application/PlatformObject.h"

namespace Ovrin::AndroidUtilities {
namespace {

using Ostrel::PlatformObject;

std::shared_ptr<PlatformObject> RequireActivity() {
    if (auto activity = GetActivity()) return activity;
    throw InvalidOperationException("There is no current activity.");
}

}  // namespace

std::shared_ptr<PlatformObject> GetActivity() { return Ostrel::Application::CurrentActivity(); }

std::shared_ptr<PlatformObject> GetApplicationContext() {
    return RequireActivity()->CallFor<std::shared_ptr<PlatformObject>>("getApplicationContext");
}

// Android runs it at once when called on the UI thread and queues it otherwise, so it may not have
// run yet on return.
void RunOnUiThread(std::shared_ptr<PlatformObject> runnable) {
    RequireActivity()->Call("runOnUiThread", {std::move(runnable)});
}

}  // namespace Ovrin::AndroidUtilities
