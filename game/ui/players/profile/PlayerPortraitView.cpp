/*
 * Draws a player's picture, frame, level and experience, either from his own model or from
 * another's public state. `Initialize` and `Show` feed the same Display methods, but `Show` first
 * clears the view. The frame's effect loads in the background through `_effectLoad`, and
 * `ShowEffect` puts it under `_mfxAnchor`, where there is one at a time.
 */
#include "game/ui/players/profile/PlayerPortraitView.h"

#include "data/GameObjectDataRef.h"
#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PublicPlayerState.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/profile/PlayerInfoModel.h"

namespace Havrel {

void PlayerPortraitView::Build(Builder<PlayerPortraitView>& ui) {
    ui.AsOverlay().On(Surface::Tile).Pad(0).Size(120);
    // Hidden because it has no sprite yet. `DisplayFrame` brings one.
    const auto frame = ui.Backdrop().Named("Frame").Hidden();
    frame->SetType(ImageType::Sliced);
    ui->_frameImg = frame;
    ui->_avatarImg = ui.Picture("account").Named("Avatar").Cover(-8);
    ui->_mfxAnchor = ui.Area("Effect").Cover();
    ui->_expBarSlider =
        ui.Bar(Tone::Primary).Named("Progress").Height(20).Pin(Align::Stretch, Align::End, {0, -10}).Hidden();
    const auto level = ui.Pill("Level").Pad(12, 0).Pin(Align::End, Align::End, {8, -8});
    ui->_levelBadge = level;
    ui->_levelTxt = level.Number().FontSize(28);
}

void PlayerPortraitView::Initialize(const PlayerInfoModel& player) {
    // The tests keep a player without a portrait or frame from being logged as an error or a
    // warning by the methods below.
    if (const auto portrait = player.GetPortrait()) DisplayPortrait(portrait.get());
    if (const auto frame = player.GetFrame()) DisplayFrame(frame.get());
    DisplayPlayerLevel(player.CachedPlayerLevel());
    DisplayExperienceBar(player.GetExpProgress());
}

// Clears first, so that nothing of an earlier player stays when this one is null or lacks a part.
// The silhouette stands in until a portrait replaces it.
void PlayerPortraitView::Show(const PublicPlayerState* player, const IDatabaseService& database) {
    _avatarImg->ShowWithImage(Theme::IconSprite("account"));
    // Cancelled before hiding, or an image still loading for the previous player could bring the
    // frame back.
    _frameImg->CancelPendingImage();
    _frameImg->Hide();
    _effectLoad.Drop();
    ShowEffect(nullptr);
    _levelBadge->SetActive(false);
    if (!player) return;
    if (player->PlayerPortrait)
        DisplayPortrait(database.Get<PlayerProfilePortraitData>(player->PlayerPortrait->Uid).get());
    if (player->PlayerFrame)
        DisplayFrame(database.Get<PlayerProfileFrameData>(player->PlayerFrame->Uid).get());
    // The index counts from 0, the level from 1: index 0 is shown as level 1, and index 41 as
    // level 42.
    DisplayPlayerLevel(player->LastClaimedLevelIndex + 1);
}

void PlayerPortraitView::DisplayPortrait(const PlayerProfilePortraitData* portrait) const {
    if (!portrait) return HvLogger::LogHvError("Invalid Portrait");
    if (portrait->IconSprite) _avatarImg->ShowWithImage(SpriteBundledRef(portrait->IconSprite));
}

void PlayerPortraitView::DisplayFrame(const PlayerProfileFrameData* frame) {
    if (!frame) return HvLogger::LogHvWarning("No Frame in Player Profile");
    if (frame->IconSprite) _frameImg->ShowWithImage(SpriteBundledRef(frame->IconSprite));
    // The old effect goes before it is known whether the new frame has one. Dropping the load
    // comes first, so that a late arrival can't put the old effect back.
    _effectLoad.Drop();
    ShowEffect(nullptr);
    const GameObjectBundledRef effect(frame->VfxFrame);
    // A frame without an effect is done here and stays plain.
    if (effect.AssetName().empty()) return;
    // The name is copied for the log, since `effect` is a local that is gone when the callback
    // runs.
    _effectLoad.Start(this, effect, [this, name = effect.AssetName()](const AssetPtr<GameObject>& loaded) {
        if (!loaded) return HvLogger::LogError("Mfx Loading Failed " + name);
        ShowEffect(&*loaded);
    });
}

void PlayerPortraitView::DisplayPlayerLevel(int level) const {
    _levelTxt->SetText(level);
    _levelBadge->SetActive(true);
}

void PlayerPortraitView::DisplayExperienceBar(float progress) const {
    _expBarSlider->SetValue(progress);
    Activate(_expBarSlider);
}

// Both swaps and clears: the old instance is destroyed in either case, and null puts nothing in
// its place. The effect passed in is a template, of which a copy is made under the anchor.
void PlayerPortraitView::ShowEffect(const GameObject* effect) {
    if (_effect) Destroy(_effect.Get());
    _effect = effect ? Instantiate(effect, _mfxAnchor.Get()) : nullptr;
}

}  // namespace Havrel
