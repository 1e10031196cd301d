#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "game/services/app-core/diagnostics/TrackedView.h"

namespace Havrel {

class IBottomBar;

/// A screen of the feature. It is made anew for each visit, and the back key is the bottom bar's.
class GuildBaseView : public TrackedView, public IInjectableComponent {
public:
    bool CacheView() const override { return false; }
    void Inject(IServiceProvider& services) override;
    void OnBackOut() override;

private:
    Ref<IBottomBar> _bottomBar;
};

}  // namespace Havrel
