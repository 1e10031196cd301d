#include "sdk/identity/OstrelCoppaService.h"

#include "engine/application/Application.h"
#include "sdk/common/injection/CommonInjector.h"
#include "sdk/common/injection/ScopedService.h"

namespace Talvera {
namespace {

CoppaPersist CreatePersist() {
    CoppaPersist persist(CommonInjector::Create().StorageDictionaryFactory);
    if (CommonSettings::InOstrel) persist.Migrate(Application::PersistentDataPath());
    return persist;
}

struct CoppaInjector final : IInjector {
    CoppaService Service{CreatePersist()};
};

}  // namespace

CoppaService& OstrelCoppaService::Service() {
    return ScopedService<CoppaInjector>::InitService(std::make_unique<CoppaInjector>).Service;
}

}  // namespace Talvera
