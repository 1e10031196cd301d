/*
 * Connects the events of the battle's view to commands for the rules. The constructor subscribes
 * the handlers; most check the model's state first, and where a command can be refused its result
 * decides what follows. Using an item takes two steps that share BattleItemSelected in the model:
 * a click opens the target picker and stores the item, then the chosen targets take it out again
 * and cast it. Toggles of the pause menu act at once and are saved.
 */
#include "game/features/battle/play/BattleInput.h"

#include "battle/rules/BattleController.h"
#include "client-kit/sound/MixerGroupController.h"
#include "data/BattleItemResource.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "game/features/battle/play/BattlePlay.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/battle/BattleModel.h"
#include "models/tutorial/ITutorial.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/collections/Empty.h"

namespace Havrel {

BattleInput::BattleInput(Context& context, BattlePlay& play) : _context(&context), _play(play) {
    BattleView& view = play.View;
    view.OnSwapExecuted += Bind<&BattleInput::OnSwapTile>(this);
    view.OnTileTapped += Bind<&BattleInput::OnTapTile>(this);
    view.PlayerTeam().OnTap += Bind<&BattleInput::OnUseSpecial>(this);
    view.PlayerTeam().OnDoubleTap += Bind<&BattleInput::OnLinkSynergy>(this);
    view.PlayerTeam().OnCharacterInspected += Bind<&BattleInput::OnCharacterInspected>(this);
    view.EnemyTeam().CharacterInspected += Bind<&BattleInput::OnCharacterInspected>(this);
    view.EnemyTeam().EnemyFocusPressed += Bind<&BattleInput::OnEnemyCharacterPressed>(this);
    view.OnBattleItemClicked += Bind<&BattleInput::OnBattleItemClicked>(this);
    view.BattleItemUsed += Bind<&BattleInput::OnUseBattleItem>(this);
    // The lambda drops the item that CloseItemPicker returns, since a cancelled one isn't needed
    // any more.
    view.ItemTargets().BattleItemCanceled += {this, [this] { CloseItemPicker(); }};
    view.AutoPlayToggle += Bind<&BattlePlay::ToggleAutoplay>(&play);
    // BattleClock reads this flag every frame to decide whether the time limit is halted.
    view.PauseMenuToggle += {this, [this](bool isPaused) { _play.Model.BattlePaused = isPaused; }};
    WatchSettings();
}

void BattleInput::WatchSettings() {
    // The pointer to member lets one helper write any of the three switches. The handlers below
    // capture it by value, because they outlive this method. Each toggle saves the settings
    // straight away.
    const auto store = [this](bool GameSettings::Values::*setting, bool isOn) {
        const auto settings = _context->GetBinding<GameSettings>();
        settings->Settings.*setting = isOn;
        settings->Save();
    };
    PauseMenu& menu = _play.View.Menu();
    menu.MusicToggled += {this, [this, store](bool isOn) {
                              _context->GetBinding<MixerGroupController>()->TurnOnOffMusic(isOn);
                              store(&GameSettings::Values::MusicEnabled, isOn);
                          }};
    menu.SfxToggled += {this, [this, store](bool isOn) {
                            _context->GetBinding<MixerGroupController>()->TurnOnOffSfx(isOn);
                            store(&GameSettings::Values::SfxEnabled, isOn);
                        }};
    menu.PowerSaverToggled +=
        {this, [this, store](bool isOn) {
             _context->GetBinding<GraphicsTierController>()->ChangeGraphicsTierPref(isOn);
             store(&GameSettings::Values::PowerSaverEnabled, isOn);
         }};
}

void BattleInput::OnSwapTile(Vector2Int from, Vector2Int to) {
    // The lock is tested first, so a locked board never passes the swap on to the rules. A swap
    // that they refuse doesn't count as the player's first input.
    if (!_play.Model.InputLocked() && _play.Battle.Swap({from, to})) _play.Model.IsFirstInputMade = true;
}

void BattleInput::OnTapTile(Vector2Int cell) {
    if (!_play.Model.InputLocked() && _play.Battle.Tap(cell)) _play.Model.IsFirstInputMade = true;
}

void BattleInput::OnUseSpecial(Character* hero) {
    // A fallen hero, or a finger still on the board, makes the tap do nothing at all. When it is
    // playback that forbids the move, the player is shown so at the hero's portrait, if there is
    // one.
    if (hero->Health().IsEmpty() || _play.Model.IsTouchingBoard) return;
    if (!_play.Playback().CanPlayerActivatePowerMove()) {
        if (const auto* const portrait = _play.View.PlayerTeam().GetUiForModel(hero))
            _play.ShowInputBlockedAtPosition(portrait->GetTransform()->Position());
        return;
    }
    _play.Model.IsFirstInputMade = true;
    if (_play.Battle.UsePowerMove(*hero)) _play.ReportPowerMoveWhenShown();
}

void BattleInput::OnLinkSynergy(Character* hero) {
    const PlayerCharacterUi* const portrait = _play.View.PlayerTeam().GetUiForModel(hero);
    // The portrait has to look ready as well as the model, so that a double tap acts only on what
    // the player can see. No portrait counts as not ready.
    const bool looksReady = portrait && portrait->State() != PortraitState::Normal;
    if (!looksReady || !hero->IsAvailableToSynergize() || _play.Model.InputLocked()) return;
    hero->IsUnlinked() ? _play.Battle.RelinkToSynergy(*hero) : _play.Battle.UnlinkFromSynergy(*hero);
}

void BattleInput::OnEnemyCharacterPressed(IEnemyModel* enemy) {
    // Pressing the enemy that is already focused clears the focus.
    _play.Battle.Focus(enemy == _play.Model.FocusedEnemy ? nullptr : enemy);
}

void BattleInput::OnCharacterInspected(Character* character) {
    const auto& heroes = _play.Model.PlayerTeam.All();
    // A hero is shown among the whole player team, anyone else among the enemies active at the
    // moment.
    const auto& companions = std::ranges::count(heroes, character) ? heroes : _play.Model.EnemyTeam.Active();
    RuntimeHook::StartCoroutine(_context->GetBinding<ITooltipService>()->ShowCharacterTooltip(
        character, {companions.begin(), companions.end()}));
}

void BattleInput::OnBattleItemClicked(int slotIndex, BattleItemModel* item) {
    BattleModel& model = _play.Model;
    if (!item || model.HasBattleEnded()) return;
    // Tested before the input lock, so the player learns why items don't work under autoplay even
    // while input is locked.
    if (model.AutoPlayEnabled) return Notify("IDS_BATTLE_AUTO_ITEMS_FEED");
    if (model.InputLocked()) return;
    // The targets are worked out for this item before the picker opens. If it can't open, the
    // player is notified and no item is selected by this click.
    _play.Battle.UpdateBattleItemTargets(*item->Data());
    if (_play.View.OpenBattleItemTargetView(*item, slotIndex)) {
        model.BattleItemSelected = item;
    } else {
        Notify("IDS_BATTLE_NOTARGET_FEED");
    }
}

void BattleInput::Notify(std::string_view key) const {
    _context->GetBinding<FloatingNotificationController>()->OnAddNotification(
        {LocalizationUtil::Localize(key)});
}

void BattleInput::OnUseBattleItem(std::vector<Character*> targets) {
    // The picker closes and the selection is cleared before the rules are asked, so a refused item
    // has to be clicked again. Refusal also skips the log, the tutorial step, the sound and the
    // event below.
    const Ref<BattleItemModel> item = CloseItemPicker();
    if (!item) return;
    const BattleItemResource& data = *item->Data();
    if (!_play.Battle.UseBattleItem({data, item->RemoteState.Rank, item->AmountOwned()}, targets)) return;

    HvLogger::LogHvInfo(OrEmpty(data.FriendlyName) + " battle item is being used");
    // The tutorial is optional here, and it hears of the use only while its view is shown.
    if (const auto tutorial = _context->TryGetBinding<ITutorial>();
        tutorial && tutorial->IsTutorialViewShown())
        tutorial->TutorialButtonPressed();
    if (data.ActivationSfx)
        PlayHudSound(HvSoundController::Reference(data.ActivationSfx), SoundType::SoundEffect);
    BattleItemUsed(item.Get());
}

Ref<BattleItemModel> BattleInput::CloseItemPicker() {
    // The selection is cleared before the view closes, so a cancel raised while closing would find
    // no item and do nothing. With no item selected, the view isn't touched.
    const Ref<BattleItemModel> item = std::exchange(_play.Model.BattleItemSelected, nullptr);
    if (item) _play.View.CloseBattleItemTargetView(*item);
    return item;
}

}  // namespace Havrel
