/*
 * Keeps the enemies' panels and finds them by model. Several models may lead to one panel, since
 * equipment and former selves are keys of it too. New and replaced enemies both pass through
 * SetUpEnemyUi, which places, fills and registers the panel; removal passes through Remove, which
 * frees the keys first and lets the panel fade afterwards. Setup has to come before the first
 * panel, as the row heights and the configuration come from it.
 */
#include "game/features/battle-view/hud/teams/EnemyTeamView.h"

#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/enemies/IEnemyModel.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

// With zero offsets the rectangle is exactly its anchors, so it follows the size of the parent.
void Place(RectTransform& rect, Vector2 min, Vector2 max) {
    rect.SetAnchors(min, max);
    rect.SetOffsets({}, {});
}

Routine FadeAndDestroy(Ref<EnemyUi> ui) {
    co_yield ui->PlayDeathAnimation();
    // The panel may have been destroyed during the fade.
    if (ui) Destroy(ui->GetGameObject());
}

/// One that is still out of sight has none.
int ColumnsOf(const EnemyPosition& position) { return std::max(position.Span, 1); }

}  // namespace

void EnemyTeamView::Setup(RowHeights rows, std::shared_ptr<const StatusEffectConfig> config) {
    _rows = rows;
    _config = std::move(config);
}

EnemyUi* EnemyTeamView::GetUiForModel(const IBattleCharacterModel* model) const {
    const auto* const ui = _uiMap.Find(model);
    return ui ? ui->Get() : nullptr;
}

std::vector<Ref<EnemyUi>> EnemyTeamView::GetAllUis() const {
    std::vector<Ref<EnemyUi>> uis;
    for (const auto& [model, ui] : _uiMap) {
        // A panel with several keys is listed once, under the model that it shows now. An owner
        // with equipment has two entries but yields one panel.
        if (ui && ui->Model() == model) uis.push_back(ui);
    }
    return uis;
}

EnemyTeamView::Anchors EnemyTeamView::AnchorsOf(const EnemyPosition& position, float yOffset) const {
    // An enemy that has grown may stick out beyond the board; its panel stays on the screen.
    const auto across = [](int column) { return Clamp01(static_cast<float>(column) / ColumnNumber); };
    // A row outside the field has no height of its own and gets the middle of the screen.
    const bool isOnField = position.Row >= 0 && position.Row < std::ssize(_rows);
    // The offset is turned into a share of the height: 54 in a view 1080 high adds 0.05. The lower
    // bound of 1 avoids a division by zero while the view has no size.
    const float y = (isOnField ? _rows[static_cast<std::size_t>(position.Row)] : 0.5f) +
                    yOffset / std::max(GetRectTransform()->Size().Y, 1.f);
    // Column 5 with a span of 3 would reach 8/7 and is cut to 1. Both corners have the same
    // height, so the anchors span the width alone.
    return {{across(position.Column), y}, {across(position.Column + position.Span), y}};
}

void EnemyTeamView::CreateUi(IEnemyModel& model, const EnemyPosition& spawnPosition) {
    // Frees the keys of a panel that this model already has; otherwise two panels would compete
    // for it.
    DestroyUI(model);
    EnemyUi* const ui = Instantiate(TemplateOf<EnemyUi>(), GetTransform());
    ui->FocusPressed += Bind<&EnemyTeamView::OnEnemyFocusPressed>(this);
    ui->CharacterInspected += Bind<&EnemyTeamView::OnCharacterInspected>(this);
    ui->EnemySelected += Bind<&EnemyTeamView::OnEnemySelected>(this);
    // Later ones stand further back, and so must not take the touches on those in front.
    if (spawnPosition.Row > 0) ui->GetTransform()->SetAsFirstSibling();
    SetUpEnemyUi(*ui, model, spawnPosition);
    ui->GetGameObject()->SetActive(false);
}

void EnemyTeamView::ReplaceUi(IEnemyModel& model, const IEnemyModel* toReplace,
                              const EnemyPosition& spawnPosition) {
    if (toReplace && toReplace->Equipment) {
        HvLogger::LogWarning(
            "Trying to transform a character with an equipment might result in wierd behaviour since we "
            "don't "
            "transfer the equipment to the new model");
    }
    // The panel is kept and its old key stays in the map, so the former model still finds it.
    if (EnemyUi* const ui = GetUiForModel(toReplace)) return SetUpEnemyUi(*ui, model, spawnPosition);
    CreateUi(model, spawnPosition);
    // CreateUi leaves the panel hidden, but a replacement has to be seen at once.
    GetUiForModel(&model)->SetActive(true);
}

void EnemyTeamView::SetUpEnemyUi(EnemyUi& ui, IEnemyModel& model, const EnemyPosition& position) {
    const Anchors anchors = AnchorsOf(position, model.UiYOffset());
    Place(*ui.GetRectTransform(), anchors.Min, anchors.Max);
    ui.Init(model, _config);
    ui.UpdateStatusEffectsShown(position.Row);
    ui.SetColumns(ColumnsOf(position));
    _uiMap.Set(&model, &ui);
    if (model.Equipment) _uiMap.Set(model.Equipment, &ui);
}

Routine EnemyTeamView::UpdateUiPosition(IEnemyModel* model, EnemyPosition destination, AnimationCurve curve,
                                        float seconds) {
    // Held as a Ref, because the panel may go while this routine waits; it is tested after each
    // frame.
    const Ref<EnemyUi> ui = GetUiForModel(model);
    if (!ui) co_return;
    const Anchors from{ui->GetRectTransform()->AnchorMin(), ui->GetRectTransform()->AnchorMax()};
    const Anchors to = AnchorsOf(destination, 0);
    const float length = curve.Keys().empty() ? 0 : curve.Keys().back().Time;
    for (float elapsed = 0; elapsed < seconds; elapsed += Time::FrameTime()) {
        // The curve is stretched to the given time: if its last key is at 2 and the move takes 0.5
        // seconds, then after 0.25 it is read at 1.
        const float share = Clamp01(curve.Evaluate(length * elapsed / seconds));
        Place(*ui->GetRectTransform(), Lerp(from.Min, to.Min, share), Lerp(from.Max, to.Max, share));
        co_yield NextFrame;
        if (!ui) co_return;
    }
    // Lands exactly on the target, whatever the curve's last value. With a time of zero the loop
    // is skipped and the panel jumps here.
    Place(*ui->GetRectTransform(), to.Min, to.Max);
    ui->UpdateStatusEffectsShown(destination.Row);
    ui->SetColumns(ColumnsOf(destination));
}

void EnemyTeamView::ToggleAllUI(bool visible) const {
    for (const auto& ui : GetAllUis())
        Activate(ui, visible);
}

void EnemyTeamView::DestroyUI(const IBattleCharacterModel& model) {
    if (EnemyUi* const ui = GetUiForModel(&model)) RuntimeHook::StartCoroutine(Remove(ui));
}

Routine EnemyTeamView::DestroyAllRaidBossUis() {
    // Remove frees the keys as it is called, so the bosses are unregistered before this returns,
    // and their fades run side by side. GetAllUis gives a copy, which the removals don't disturb.
    std::vector<Routine> fades;
    for (const auto& ui : GetAllUis()) {
        if (ui->Model()->AsEnemy()->IsRaidBoss()) fades.push_back(Remove(ui));
    }
    return WaitForAll(fades);
}

// A plain function that returns a routine: the keys are freed during the call, and just the fade
// takes time. CreateUi depends on this to reuse the model's key right away.
Routine EnemyTeamView::Remove(Ref<EnemyUi> ui) {
    // Collected first, since removing entries while walking through the map would upset the walk.
    std::vector<const IBattleCharacterModel*> keys;
    for (const auto& [model, panel] : _uiMap) {
        if (panel == ui) keys.push_back(model);
    }
    for (const auto* const key : keys)
        _uiMap.Remove(key);

    ui->FocusPressed.Clear();
    ui->HideAttackIcons(false);
    ui->StatusEffects().Reset();
    return FadeAndDestroy(ui);
}

}  // namespace Havrel
