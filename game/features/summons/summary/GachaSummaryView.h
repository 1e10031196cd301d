#pragma once

#include "client-kit/navigation/NavigationView.h"
#include "game/services/economy/summons/SummonService.h"
#include "game/ui/portraits/GachaPortraits.h"

namespace Havrel {

class IDatabaseService;

/// The results of ten pulls side by side.
class GachaSummaryView final : public NavigationView {
public:
    static void Build(Builder<GachaSummaryView>& ui);

    Event<> SummonPressed;
    Event<> GainFocus;
    Event<> BackOut;

    /// As many as there is room for.
    void SetPortraits(const IDatabaseService& database, const GachaResults& results) const;
    void SetResummonCost(std::string_view cost) const;

    Routine OnGainFocus() override;
    void OnBackOut() override { BackOut(); }

private:
    std::vector<Wired<CharacterPortraitGachaSummary>> _portraitList;
    Wired<TextComponent> _resummonCostText;
};

}  // namespace Havrel
