/*
 * Builds the bar with the portrait on one side and the counters on the other, and plays its clips.
 * The controller supplies the data; the view keeps just the player model, because the level-up
 * clip needs it after the call has returned.
 */
#include "game/shell/home/bars/TopBarView.h"

#include "data/SpriteDataRef.h"
#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/profile/PlayerInfoModel.h"

namespace Havrel {
namespace {

// Shared by Build and ResetCanvasLayer, so that a reset returns to the order the bar was built
// with.
constexpr int Order = 100;

}  // namespace

void TopBarView::Build(Builder<TopBarView>& ui) {
    // Above the screens, although it lies below them on the stack.
    const auto bar =
        ui.Hud(SortingLayer::Ui, Order).Row("Bar").On(Surface::Strip).Pad(Space::Medium, 0).Gap(Space::Small);
    bar.Height(Theme::TopBarHeight).Pin(Align::Stretch, Align::Start);

    const auto player =
        bar.Overlay("Portrait").On(Surface::Tile).Pad(0).Size(120).OnClick(&TopBarView::PlayerProfilePressed);
    ui->_portraitRoot = player;
    const auto picture = player.Add<PlayerPortraitView>("Picture");
    // The bar draws its own level in the hexagon below, so the picture's is hidden.
    picture.Find("Level").Hidden();
    ui->_portrait = picture;
    const auto level = player.Overlay("Level").Size(IconSize::Small).Pin(Align::End, Align::End, {18, -12});
    level.Backdrop("shape hexagon fill=#5FB8FF,#2456D6");
    ui->_level = level.Number().FontSize(30);
    ui->_badge = player.Add<InGameNotificationBlip>();
    player.With<TutorialButton>()->TutorialButtonID = "BarPortrait";
    // UpdateLevel runs at 0.4 of 0.8 seconds, so the old number grows and the new one shrinks
    // back.
    ui->_levelUp = player.Clip(
        ClipBuilder("LevelUp", 0.8f).Scale(level, {1, 1.9f, 1}).Call(0.4f, &TopBarView::UpdateLevel));

    // "In" ends and "Out" starts at no offset; "Reset" returns there from wherever a clip has left
    // the bar.
    constexpr Vector3 Away{0, Theme::TopBarHeight * 2, 0};
    ui->_slide = bar.Clip(ClipBuilder("In", 0.3f).Offset(bar, {Away, {}}))
                     .Clip(ClipBuilder("Out", 0.3f).Offset(bar, {{}, Away}))
                     .Clip(Look("Reset").Offset(bar, {Vector3{}}));

    // Takes up the free width, which pushes the counters to the far end.
    bar.Spacer();
    for (std::size_t slot = 0; slot < Slots; ++slot)
        ui->_resources.emplace_back() = bar.Add<TopBarResource>("Slot" + std::to_string(slot));
}

void TopBarView::Play(std::string_view clip) const { _slide->Play(clip); }

void TopBarView::OverrideCanvasLayer(SortingLayer layer, int sortingOrder) const {
    GetCanvas()->Sorting = layer;
    GetCanvas()->SortingOrder = sortingOrder;
}

void TopBarView::ResetCanvasLayer() const { OverrideCanvasLayer(SortingLayer::Ui, Order); }

// Ends number clips that were cut short while another view had the focus.
Routine TopBarView::OnGainFocus() {
    for (const auto& resource : _resources)
        resource->ResetAnimation();
    return NavigationView::OnGainFocus();
}

void TopBarView::UpdatePlayerLevel(Ref<const PlayerInfoModel> player, bool playAnimation) {
    // Stored before the clip starts, since the clip calls UpdateLevel without arguments.
    _player = std::move(player);
    // The cast gives both branches the type void, which the conditional needs.
    playAnimation ? static_cast<void>(_levelUp->Play("LevelUp")) : UpdateLevel();
}

// Does nothing before the first UpdatePlayerLevel. A missing portrait or frame leaves the previous
// one in place, while level and experience are always renewed.
void TopBarView::UpdateLevel() {
    if (!_player) return;
    const PlayerInfoModel& player = *_player;
    if (const auto portrait = player.GetPortrait()) _portrait->DisplayPortrait(portrait.get());
    if (const auto frame = player.GetFrame()) _portrait->DisplayFrame(frame.get());
    _level->SetText(player.CachedPlayerLevel());
    _portrait->DisplayExperienceBar(player.GetExpProgress());
}

}  // namespace Havrel
