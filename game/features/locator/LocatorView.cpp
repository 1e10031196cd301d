/*
 * Lays out and runs the screen that shows where an item can be had. Build puts a header, hidden
 * until an item is set, above a scroll list whose content is the common parent of four panel
 * pools; a spinner and an empty message share the space of the list. Callers fill the header and
 * the pools, gaining focus refreshes the panels whose numbers can change, and leaving clears the
 * pools. The auto-win panel takes the back action for as long as it is active.
 */
#include "game/features/locator/LocatorView.h"

#include <fmt/format.h>

#include "data/GearItemRarityData.h"
#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

void LocatorView::Build(Builder<LocatorView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    screen.Title("IDS_LOCATE_TITLE").Centered();
    const auto header = screen.Row("Header").On(Surface::Panel).Hidden();
    ui->_header = header;
    const auto tile = header.Overlay("Item").On(Surface::Tile).Size(Theme::TileSize);
    ui->_gearRarityImage = tile.Backdrop("light glow");
    ui->_itemImage = tile.Icon({}, 124);
    ui->_itemName = header.Heading().Named("Name").Grow();
    ui->_gearCount = header.Number().Named("Count").FontSize(56);

    const auto page = screen.Overlay("Page").Grow();
    const auto list = page.ScrollList().Grow();
    ui->_scrollRect = list;
    ui->CampaignMissionPanels.Parent = list.Content();
    ui->ChoiceMissionPanels.Parent = list.Content();
    ui->LinkPanels.Parent = list.Content();
    ui->ShopOfferPanels.Parent = list.Content();
    ui->_spinnerObject = page.Spinner().Hidden();
    ui->_emptyLocatorObject =
        page.Paragraph("IDS_LOCATE_EMPTY_DESC").Named("Empty").Width(800).Centered().Hidden();
    ui->_autoWinPanel = ui.Add<AutoWinPanel>();
}

void LocatorView::OnCreated() { _autoWinPanel->Backout += Bind<&LocatorView::CloseAutoWinPanel>(this); }

Routine LocatorView::OnEnterView() {
    // What the last visit left is reset before the base class enters. The header comes back with a
    // setup call, the message with ShowEmptyLocator.
    _scrollRect->SetVerticalPosition(1);
    _header->SetActive(false);
    _emptyLocatorObject->SetActive(false);
    co_yield TrackedView::OnEnterView();
}

Routine LocatorView::OnGainFocus() {
    // Wins and stock may have changed while another view had the focus.
    RefreshPanels();
    co_yield TrackedView::OnGainFocus();
}

Routine LocatorView::OnLeaveView() {
    CampaignMissionPanels.Clear();
    ChoiceMissionPanels.Clear();
    LinkPanels.Clear();
    ShopOfferPanels.Clear();
    CloseAutoWinPanel();
    SetSpinnerVisibility(false);
    co_return;
}

void LocatorView::OnBackOut() { _autoWinPanel->IsActive() ? _autoWinPanel->Close() : BackOut(); }

void LocatorView::SetupSupportBattleItem(const ResourceData& item) const {
    _header->SetActive(true);
    _itemName->SetLocalizationKey(OrEmpty(item.LocalizationKey));
    _itemImage->ShowWithImage(SpriteBundledRef(item.IconSprite));
    _gearRarityImage->Hide();
    _gearCount->Hide();
}

void LocatorView::SetupGearProgress(const ResourceData& gear, const GearItemRarityData* rarity,
                                    std::int64_t current, int required) const {
    SetupSupportBattleItem(gear);
    // Has to follow the shared setup, which hides the rarity image. With a null rarity it stays
    // hidden.
    if (rarity)
        _gearRarityImage->ShowWithColor(ColorSwatches::Gear::GetGearColor(OrEmpty(rarity->FriendlyName)));
    // 30 of 45 reads "30/45"; with a required amount of 0 it is just "30".
    _gearCount->SetText(required < 1 ? std::to_string(current) : fmt::format("{}/{}", current, required));
}

void LocatorView::RefreshPanels() const {
    // Choice and link panels are left out: they have no Refresh, and their countdowns tick by
    // themselves.
    for (const auto& panel : CampaignMissionPanels.InUse())
        panel->Refresh();
    for (const auto& panel : ShopOfferPanels.InUse())
        panel->Refresh();
}

void LocatorView::ShowAutoWinPanel(const LocatedMission& mission, int autoWinsRemaining, std::string itemUid,
                                   Handler<int> onConfirmed) const {
    const auto content = mission.Mission->GetContentForDifficulty(mission.Difficulty);
    // Checked before the panel is activated, so a difficulty without content leaves the screen as
    // it was.
    if (!content) return;
    Activate(_autoWinPanel);
    _autoWinPanel->Show(*content, autoWinsRemaining, std::move(itemUid), mission.Node->GetNodeType());
    _autoWinPanel->AutoWinPressed += std::move(onConfirmed);
}

void LocatorView::UpdateAutoWinPanelAmount(int autoWinsRemaining, const AmountsByUid& resourceDeltas) const {
    if (_autoWinPanel->IsActive()) _autoWinPanel->UpdatePanelWithRewards(autoWinsRemaining, resourceDeltas);
}

}  // namespace Havrel
