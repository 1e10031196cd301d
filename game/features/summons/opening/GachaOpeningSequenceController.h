#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/summons/SummonService.h"

namespace Havrel {

class GachaOpeningSequenceScene;

/// Shows the capsule of a summon until it has opened. Its scene and view go with it.
class GachaOpeningSequenceController final : public Context {
public:
    GachaOpeningSequenceController(Context& summons, GachaResults results)
        : Context(summons), _results(std::move(results)) {}

    Routine LoadContext() override;
    bool IsDone() const noexcept { return _isDone; }

private:
    void OnContextDispose() override;
    void DressScene();
    bool HasRarity(int stars);

    const GachaResults _results;
    Ref<GachaOpeningSequenceScene> _scene;
    bool _isDone = false;
};

}  // namespace Havrel
