#include "game/shell/home/hub/MainHubView.h"

#include "game/shell/home/hub/Buildings.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void MainHubView::Build(Builder<MainHubView>& ui) {
    ui.Backdrop("backdrop town horizon=0.7");
    const auto town = ui.Hud();
    for (std::size_t index = 0; index < Buildings.size(); ++index) {
        const Building& row = Buildings[index];
        const auto building =
            town.Overlay(row.Name).Size(row.Size).Pin(Align::Center, Align::Center, row.Place);
        const auto picture = building.Picture(row.Picture).Grow();
        const auto sign = building.Pill("Sign").Pin(Align::Center, Align::End, {0, -36});
        const auto lock = sign.Icon("lock", IconSize::Tiny).Named("Lock").Tint(Theme::Accent).Hidden();
        sign.Number(row.CaptionKey).FontSize(36);
        building.OnClick(&MainHubView::OnBuildingPressed, index);
        building.Animate(SwitchBy("Locked", "Open",
                                  Look("Closed").Tint(picture, {Theme::FaintText}).Active(lock, {true})));
        ui->_buildings.emplace_back() = building;
        ui->_buildings.back()->KeepsStateWhileInactive = true;
    }
}

void MainHubView::SetLocked(std::size_t building, bool isLocked) const {
    _buildings.at(building)->SetBool("Locked", isLocked);
}

void MainHubView::Inject(IServiceProvider& services) { Fill(services, _navigation); }

void MainHubView::OnBackOut() { ShowQuitGameModal(*_navigation); }

}  // namespace Havrel
