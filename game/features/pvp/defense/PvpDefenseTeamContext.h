#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// One visit of the defence team's editor. The model is its parent's, so unsaved edits outlast it.
class PvpDefenseTeamContext final : public Context {
public:
    explicit PvpDefenseTeamContext(Context& pvp) : Context(pvp) {}

    Routine LoadContext() override;
};

}  // namespace Havrel
