#include "game/shell/home/bars/TopBarView.h"

#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/profile/PlayerInfoModel.h"

namespace Havrel {

void TopBarView::Build(Builder<TopBarView>& ui) {
    // Above the screens, although it lies below them on the stack.
    const auto bar =
        ui.Hud(SortingLayer::Ui, 100).Row("Bar").On(Surface::Strip).Pad(Space::Medium, 0).Gap(Space::Small);
    bar.Height(Theme::TopBarHeight).Pin(Align::Stretch, Align::Start);

    const auto player =
        bar.Overlay("Portrait").On(Surface::Tile).Pad(0).Size(120).OnClick(&TopBarView::OnPortraitPressed);
    ui->_portraitRoot = player;
    ui->_portrait = player.Icon("account", 108);
    ui->_experience = player.Bar(Tone::Primary).Size(120, 20).Pin(Align::Center, Align::End, {0, -10});
    const auto level = player.Overlay("Level").Size(IconSize::Small).Pin(Align::End, Align::End, {18, -12});
    level.Backdrop("shape hexagon fill=#5FB8FF,#2456D6");
    ui->_level = level.Number().FontSize(30);

    bar.Spacer();
    for (std::size_t slot = 0; slot < Slots; ++slot)
        ui->_resources.emplace_back() = bar.Add<TopBarResource>("Slot" + std::to_string(slot + 1));
}

void TopBarView::ShowPlayer(const PlayerInfoModel& player) const {
    if (const auto portrait = player.GetPortrait())
        _portrait->ShowWithImage(SpriteBundledRef(portrait->IconSprite));
    _level->SetText(player.CachedPlayerLevel());
    _experience->SetValue(player.GetExpProgress());
}

}  // namespace Havrel
