/*
 * Lists the cache's services with what each needs: the file strategy serves as ICacheStrategy for
 * the library, and the library serves the controller.
 */
#include "backend/storage/cache/CacheServices.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/time/BackendClock.h"
#include "backend/storage/cache/CacheController.h"
#include "backend/storage/cache/FileCacheStrategy.h"
#include "backend/storage/directories/ApplicationDirectoryManager.h"

namespace OvrinNet {

std::vector<ServiceDefinition> CacheServices() {
    // The needed types stand in the order of each constructor's parameters.
    return {
        Service<FileCacheStrategy>().As<ICacheStrategy>().Needs<Configuration, ApplicationDirectoryManager>(),
        ServiceOf<CacheLibrary, BuildInformation, ICacheStrategy, BackendClock>(),
        ServiceOf<CacheController, CacheLibrary, BackendClock>(),
    };
}

}  // namespace OvrinNet
