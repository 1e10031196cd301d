/*
 * Declares the locator screen as a passive view: it holds panels and widgets but does no searching
 * itself. A caller adds panels to the public pools, sets the header with one of the two setup
 * methods, and uses the spinner and the empty message to report on the search. The panels bring
 * their own handlers, while leaving the screen is reported through BackOut.
 */
#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "game/features/locator/panels/LocatorPanelCampaignMission.h"
#include "game/features/locator/panels/LocatorPanelChoiceMission.h"
#include "game/features/locator/panels/LocatorPanelLink.h"
#include "game/features/locator/panels/LocatorPanelShopOffer.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/missions/auto-win/AutoWinPanel.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

struct GearItemRarityData;

/// The item that is looked for, and below it a panel for each of its sources in the order in which they were
/// added.
class LocatorView final : public TrackedView {
public:
    // Wires the fields below. The other methods use them unchecked, so it must have run first.
    static void Build(Builder<LocatorView>& ui);

    Event<> BackOut;

    // OnLeaveView empties all four pools, so they have to be filled again for the next visit.
    ChildPool<LocatorPanelCampaignMission> CampaignMissionPanels;
    ChildPool<LocatorPanelChoiceMission> ChoiceMissionPanels;
    ChildPool<LocatorPanelLink> LinkPanels;
    ChildPool<LocatorPanelShopOffer> ShopOfferPanels;

    // Rarity may be null, which leaves its image hidden. A required amount below 1 means there is
    // no goal to show.
    void SetupGearProgress(const ResourceData& gear, const GearItemRarityData* rarity, std::int64_t current,
                           int required) const;
    void SetupSupportBattleItem(const ResourceData& item) const;
    void SetSpinnerVisibility(bool isVisible) const { _spinnerObject->SetActive(isVisible); }
    void ShowEmptyLocator() const { _emptyLocatorObject->SetActive(true); }
    /// Stocks, prices and wins.
    void RefreshPanels() const;

    // Does nothing if the mission has no content at its difficulty.
    void ShowAutoWinPanel(const LocatedMission& mission, int autoWinsRemaining, std::string itemUid,
                          Handler<int> onConfirmed) const;
    /// Only while the panel is shown.
    void UpdateAutoWinPanelAmount(int autoWinsRemaining, const AmountsByUid& resourceDeltas) const;

    bool FullyOccludes() const override { return false; }
    void OnCreated() override;
    Routine OnEnterView() override;
    Routine OnGainFocus() override;
    Routine OnLeaveView() override;
    void OnBackOut() override;

private:
    void CloseAutoWinPanel() const { Activate(_autoWinPanel, false); }

    Wired<GameObject> _header;
    Wired<ImageComponent> _itemImage;
    Wired<ImageComponent> _gearRarityImage;
    Wired<TextComponent> _itemName;
    Wired<TextComponent> _gearCount;
    Wired<ScrollView> _scrollRect;
    Wired<GameObject> _spinnerObject;
    Wired<GameObject> _emptyLocatorObject;
    Wired<AutoWinPanel> _autoWinPanel;
};

}  // namespace Havrel
