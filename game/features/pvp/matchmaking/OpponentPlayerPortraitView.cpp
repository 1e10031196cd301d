/*
 * Stacks a league badge on the corner of a portrait and fills both for one opponent.
 */
#include "game/features/pvp/matchmaking/OpponentPlayerPortraitView.h"

#include "data/PvpLeagueData.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void OpponentPlayerPortraitView::Build(Builder<OpponentPlayerPortraitView>& ui) {
    ui.AsOverlay().Size(130);
    ui->_portrait = ui.Add<PlayerPortraitView>();
    const auto badge = ui.Overlay("Badge").Size(66).Pin(Align::End, Align::End, {10, -8});
    ui->_badge = badge;
    ui->_pvpLeagueImg = badge.Icon({}, 66);
    ui->_pvpRankTxt = badge.Number().FontSize(28);
}

void OpponentPlayerPortraitView::Initialize(const PlayerProfilePortraitData* portrait,
                                            const PvpLeagueData* league, int tier,
                                            const IDatabaseService& database) const {
    // Called in both cases and ahead of DisplayPortrait, so that a given portrait is applied last.
    _portrait->Show(nullptr, database);
    if (portrait) _portrait->DisplayPortrait(portrait);
    // Set either way, because a view that has shown an opponent without a league may next get one
    // who has it.
    _badge->SetActive(league != nullptr);
    if (!league) return;
    // A league without a sprite still shows its tier; the image alone is hidden.
    league->Sprite ? _pvpLeagueImg->ShowWithImage(SpriteBundledRef(league->Sprite)) : _pvpLeagueImg->Hide();
    _pvpRankTxt->SetText(tier);
}

}  // namespace Havrel
