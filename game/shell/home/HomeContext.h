#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/ContextId.h"

namespace Havrel {

/// The scope of all that the player sees outside a battle: the bars, and one feature context at a time.
class HomeContext final : public Context {
public:
    explicit HomeContext(Context& root, ContextId goToNextContextIdUponLoading = ContextId::MainHub);

    Routine LoadContext() override;

private:
    const ContextId _goToNextContextIdUponLoading;
};

}  // namespace Havrel
