#pragma once

#include "sdk/common/injection/CommonInjector.h"
#include "sdk/common/injection/ScopedService.h"

namespace Talvera {

/// Where a game starts the SDK, before any of the others.
class OstrelCommonService {
public:
    /// Does nothing while the SDK runs: the first settings stay in force.
    static void Init(CommonSettings settings) {
        ScopedService<CommonInjector>::InitService(
            [&] { return std::make_unique<CommonInjector>(std::move(settings)); });
    }

    /// Fails before `Init`.
    static CommonInjector& Service() { return ScopedService<CommonInjector>::GetService(); }
};

}  // namespace Talvera
