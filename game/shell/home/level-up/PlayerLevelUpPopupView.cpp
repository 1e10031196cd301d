/*
 * Lays out the level-up popup and plays it in two steps. Show fills the texts at once but puts the
 * rewards aside. When the medal's opening clip has ended, a coroutine takes them and reveals a
 * tile for each, so Show has to be called before that clip is over.
 */
#include "game/shell/home/level-up/PlayerLevelUpPopupView.h"

#include <fmt/ranges.h>

#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void PlayerLevelUpPopupView::Build(Builder<PlayerLevelUpPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Display("IDS_LEVELUP_TITLE");
    const auto stage = dialog.Overlay("Stage").Height(360);
    stage.Rays().Size(520);
    const auto medal = stage.Overlay("Medal").Size(280);
    medal.Backdrop("shape hexagon fill=#5FB8FF,#2456D6 border=#FFD35C");
    ui->_levelText = medal.Number().Named("Level").FontSize(130);
    // The medal grows from nothing past its full size to 1.25 and settles at 1. The end of this
    // clip is what starts the rewards; without the callback no tile would appear.
    medal.Plays(ClipBuilder("In", 0.5f)
                    .Scale(medal, {0, 1.25f, 1})
                    .Then(&PlayerLevelUpPopupView::OnInAnimationFinished));

    const auto energy = dialog.Row("Energy").On(Surface::Well).Gap(Space::Small);
    energy.Icon("item energy", IconSize::Medium);
    energy.Text("IDS_LEVELUP_ENERGY_TITLE").Grow();
    ui->_previousEnergyText = energy.Number().Named("PreviousEnergy");
    energy.Icon("arrow-right", IconSize::Small).Tint(Theme::SoftText);
    ui->_newEnergyText = energy.Number().Named("NewEnergy").Tint(Theme::Good);

    ui->_openedText = dialog.Paragraph().Named("Opened").Tint(Theme::Accent).Centered();
    ui->_tiles.Parent = dialog.Flow("Rewards").MinHeight(Theme::TileSize);
    const auto ok = dialog.PrimaryButton("Ok", "IDS_GLOBAL_OK_BTN").OnClick(&QuestionPopupView::Answer, 0);
    ok.With<TutorialButton>()->TutorialButtonID = "LevelUpOk";
}

void PlayerLevelUpPopupView::Show(const PlayerLevelUpPayload& payload) {
    _levelText->SetText(payload.NewLevel);
    _previousEnergyText->SetText(payload.PreviousEnergyMax);
    _newEnergyText->SetText(payload.NewEnergyMax);
    _openedText->SetText(LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize("IDS_LEVELUP_OPENED_DESC"), "Features",
        fmt::format("{}", fmt::join(payload.Opened, ", "))));
    // The names are joined with commas, such as "A, B". With none the sentence would have a gap,
    // so the whole paragraph is hidden.
    Activate(_openedText, !payload.Opened.empty());
    _rewards = payload.Rewards;
    // Removes the tiles of an earlier showing; the new ones come from ShowContent.
    _tiles.Clear();
}

void PlayerLevelUpPopupView::OnInAnimationFinished() { StartCoroutine(ShowContent()); }

Routine PlayerLevelUpPopupView::ShowContent() {
    const auto database = RootServices::Get<IDatabaseService>();
    // The list is moved out of the member, so the loop owns it across its pauses and a later Show
    // can't change it underneath. A second run without a new Show finds nothing to reveal.
    for (const Reward& reward : std::exchange(_rewards, {})) {
        RewardComponent& tile = _tiles.Get();
        RewardUtil::SetupRewardComponent(tile, reward.Resource, reward.Amount, *database);
        // Pauses at each tile's animation, which makes the rewards appear in turn.
        co_yield tile.PlayShowcaseAnimation(0);
    }
}

}  // namespace Havrel
