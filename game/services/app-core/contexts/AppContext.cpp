/*
 * Holds the single root context and keeps it reachable through Binder and RootServices until its
 * children and services have been disposed.
 */
#include "game/services/app-core/contexts/AppContext.h"

#include "game/services/app-core/diagnostics/AppVersionFetcher.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

AppContext* instance = nullptr;

}  // namespace

AppContext::AppContext(Ref<IServiceProvider> backend) : Context(std::move(backend)) {
    // Thrown before the pointer is set, and a constructor that throws doesn't run its own class's
    // destructor, so the first root stays registered.
    if (instance) throw Exception("Only a single AppContext can exist at runtime");
    instance = this;
    RootServices::Set(this);
}

AppContext::~AppContext() {
    Dispose();
    instance = nullptr;
    RootServices::Set(nullptr);
    Free();
}

Ref<AppContext> AppContext::Binder() noexcept { return instance; }

std::string AppContext::AppVersion() { return AppVersionFetcher::GetAppVersion(false); }

}  // namespace Havrel
