#pragma once

#include <array>

#include "game/shell/debug/cheats/CheatsBattlePvpPanel.h"
#include "game/shell/debug/cheats/CheatsEnumFlagSelector.h"

namespace Havrel {

class Context;

/// Invincibility, PvP and the battle logger's filters, behind tabs of their own.
class CheatsBattlePanel final : public CheatsPanel {
public:
    static void Build(Builder<CheatsBattlePanel>& ui);

    Wired<CheatsBattlePvpPanel> PvpPanel;

    void Initialize(Context& binder, int battleLoggerContextValue, int battleLoggerLogTypeValue) const;

    void OnCreated() override;
    void OnDisabled() override { ShowPanel(_panels.size()); }

private:
    /// None for an index that there isn't.
    void ShowPanel(std::size_t index);

    std::array<Wired<GameObject>, 3> _panels;
    Wired<CheatsEnumFlagSelector> _contextSelector;
    Wired<CheatsEnumFlagSelector> _logTypeSelector;
};

}  // namespace Havrel
