/*
 * Puts enemies on the stage, moves them between rows and takes them off again, with a list of
 * model, view and shown position as the one record of who is there. CreateEnemy loads the puppet
 * and lets InstantiateEnemy enter it in the list; lookups, attack states and target markers all go
 * through that list. Parts of a raid boss may share one view, so finding an instance, moving and
 * destroying treat them apart from other enemies. A second move of the same model waits for the
 * first to end.
 */
#include "game/features/battle-view/stage/BattleScene.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/components/MonoInjector.h"
#include "data/GameObjectDataRef.h"
#include "data/RaidBossPartData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/CharacterBodyTypeViewScaler.h"
#include "data/presentation/HitzoneScaleSettings.h"
#include "engine/loop/Time.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/theme/BodyTypes.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"

namespace Havrel {

namespace {

// Null for null as well as for a model that isn't a part, so the result serves as a test too.
const RaidBossPartModel* AsPart(const IBattleCharacterModel* model) {
    return dynamic_cast<const RaidBossPartModel*>(model);
}

// Models without an instance on stage are passed over in silence, so callers needn't filter their
// lists.
template <class Action>
void ForEachInstance(const BattleScene& scene, BattleScene::Enemies enemies, Action action) {
    for (const IBattleCharacterModel* enemy : enemies) {
        if (const EnemyInstance* const instance = scene.GetEnemyInstance(enemy)) action(*instance);
    }
}

}  // namespace

// Compares by address. The result points into the list, so it mustn't be kept across anything that
// adds or removes an entry, nor across a yield.
const BattleScene::OnStage* BattleScene::Find(const IBattleCharacterModel* model) const {
    const auto found = std::ranges::find(_enemyViews, model, &OnStage::Model);
    return found == _enemyViews.end() ? nullptr : &*found;
}

GameObject* BattleScene::GetEnemyView(const IBattleCharacterModel* model) const {
    const OnStage* const entry = Find(model);
    return entry ? entry->View.Get() : nullptr;
}

AbstractRaidBossInstance* BattleScene::GetRaidBossInstance(const IBattleCharacterModel* model) const {
    const GameObject* const view = GetEnemyView(model);
    return view ? view->GetComponent<AbstractRaidBossInstance>() : nullptr;
}

EnemyInstance* BattleScene::GetEnemyInstance(const IBattleCharacterModel* model) const {
    const GameObject* const view = GetEnemyView(model);
    if (!view) return nullptr;
    const auto* const boss = view->GetComponent<AbstractRaidBossInstance>();
    // The view of a part can belong to several parts, so the boss picks the instance by index. Any
    // other model uses the one on its own view.
    return boss && AsPart(model) ? boss->GetPart(AsPart(model)->PartIndex())
                                 : view->GetComponent<EnemyInstance>();
}

std::vector<IEnemyElementModel*> BattleScene::GetEnemyElementModels() const {
    std::vector<IEnemyElementModel*> models;
    for (const OnStage& entry : _enemyViews)
        models.push_back(entry.Model);
    return models;
}

EnemyPosition BattleScene::ShownPosition(const IEnemyElementModel& model) const {
    const OnStage* const entry = Find(&model);
    return entry ? entry->Position : model.Position;
}

Routine BattleScene::CreateEnemy(IEnemyElementModel* model, EnemyPosition spawnPosition,
                                 Ref<IServiceProvider> services, bool hasSpawnEffect,
                                 bool startRaidbossInIdle) {
    const GameObjectBundledRef reference(model->BattlePuppet());
    const auto puppet = reference.Load();
    co_yield puppet;
    // The hitbox has to be there before InstantiateEnemy, since scaling the puppet already reads
    // it for the size of the hitzone. If nothing was loaded, the general scales apply.
    if (auto* const part = dynamic_cast<RaidBossPartModel*>(model); part && part->PartData().HitBoxOverride) {
        const auto hitbox = BundledReference<HitzoneScaleSettings>(part->PartData().HitBoxOverride).Load();
        co_yield hitbox;
        part->HitboxOverride = hitbox->Payload();
    }
    // Noted before the check for a puppet, so that a failed load doesn't leave anyone waiting for
    // this enemy. There is no yield between here and InstantiateEnemy, but a boss's entrance may
    // still be playing when this is set.
    _arrived.insert(model);
    if (!puppet->Payload()) {
        HvLogger::LogWarning("No Battle puppet prefab for character " + model->FriendlyName());
        co_return;
    }

    // Kept and waited for at the very end, so that sorting, markers and the panel don't have to
    // wait for a boss's entrance.
    const Routine entrance =
        InstantiateEnemy(model, spawnPosition, *puppet->Payload(), services, startRaidbossInIdle);
    if (EnemyInstance* const instance = GetEnemyInstance(model)) {
        instance->ComputeSortingOrder();
        // With a spawn effect the character starts out hidden; without one its glow is turned on
        // right away.
        hasSpawnEffect ? instance->HideCharacter() : instance->TogglePuppetGlowVfx(true);
        instance->InitializeBattleItemTargetMarker(
            *Instantiate(Objects.BattleItemTargetMarker.Get(), instance->VfxTargetChest.Get()));
    }
    // Started on its own, so the panel appears alongside the entrance and doesn't hold up this
    // routine.
    if (_hud && model->AsEnemy()) StartCoroutine(_hud->ShowEnemyPanel(*model->AsEnemy(), spawnPosition));
    if (entrance) co_yield entrance;
}

Routine BattleScene::InstantiateEnemy(IEnemyElementModel* model, EnemyPosition position,
                                      const GameObject& original, const Ref<IServiceProvider>& services,
                                      bool startInIdle) {
    // Removes an earlier entry of the same model, so that a model is listed once at most.
    DestroyEnemyElement(model);
    // Such a part gets no puppet of its own: it is listed with the view of the first part on
    // stage, but with its own position. That is why a part with a puppet has to be created before
    // it.
    if (AsPart(model) && !AsPart(model)->PartData().CreatePuppet) {
        const auto first = std::ranges::find_if(_enemyViews, AsPart, &OnStage::Model);
        if (first == _enemyViews.end()) {
            HvLogger::LogError("The main raid boss part should be registered before all secondary parts");
        } else {
            _enemyViews.push_back({model, Ref(first->View), position});
        }
        // An empty routine tells CreateEnemy that there is no entrance to wait for.
        return nullptr;
    }
    GameObject* const puppet = Instantiate(&original, Objects.EnemyContainer.Get());
    _enemyViews.push_back({model, puppet, position});
    puppet->GetTransform()->SetLocalPosition(GetPosition(position));
    ScalePuppet(*puppet, *model, position);

    auto* const boss = puppet->GetComponent<AbstractRaidBossInstance>();
    if (!boss) return nullptr;
    if (startInIdle) boss->SetToIdle();
    // Comes before Init, so that Init can already use the services.
    if (services) MonoInjector::InjectOnComponents(*services, *puppet);
    return boss->Init();
}

void BattleScene::ScalePuppet(GameObject& puppet, const IEnemyElementModel& model,
                              const EnemyPosition& position) {
    const auto* const scaler = puppet.GetComponent<CharacterBodyTypeViewScaler>();
    // Without the scaler the puppet keeps the prefab's scale and gets no hitzone either.
    if (!scaler) return HvLogger::LogWarning("Missing component CharacterBodyTypeView on " + puppet.Name());
    const float body =
        Theme::BodyTypes().GetBodyTypeConfig(scaler->CharacterBodyType).Scale + scaler->ScaleOffset;
    Transform& place = *puppet.GetTransform();
    // Multiplies the scale that the puppet has, so it must run once per puppet. A prefab scale of
    // 1, a master scale of 0.5, a body of 1.2 + 0.1 and a row multiplier of 0.8 give 0.52.
    place.SetLocalScale(place.LocalScale() *
                        (Theme::BodyTypes().MasterBattleCharacterScale * body * RowMultiplier(position.Row)));

    // Equipment stands on the stage without a hitzone, as does a puppet that has no EnemyInstance
    // on its root.
    auto* const instance = puppet.GetComponent<EnemyInstance>();
    if (instance && !dynamic_cast<const EnemyEquipmentModel*>(&model))
        instance->AddHitzoneToFeet(*this, model.Color(), HitzoneScale(model, position));
}

// Rows behind the end of the table use its last value: with 1, 0.8 and 0.6, row 5 gets 0.6. A
// negative row or an empty table is logged and leaves the size alone.
float BattleScene::RowMultiplier(int row) const {
    const auto& multipliers = Settings.RowScalesMultiplier;
    if (row >= 0 && !multipliers.empty())
        return row < std::ssize(multipliers) ? multipliers[row] : multipliers.back();
    HvLogger::LogWarning(fmt::format(
        "The specified row ({}) is negative or the multiplier table is empty ({})", row, multipliers.size()));
    return 1;
}

Vector3 BattleScene::HitzoneScale(const IEnemyElementModel& model, const EnemyPosition& position) const {
    const RaidBossPartModel* const part = AsPart(&model);
    // A part's own hitbox scales go before those of the stage.
    return (part && part->HitboxOverride ? *part->HitboxOverride : Settings.HitzoneScales)
        .GetHitzoneScaleForRow(position.Row);
}

void BattleScene::PlaceHitzone(const IEnemyElementModel& model, Vector3 scale, float frontShare) const {
    const EnemyInstance* const instance = GetEnemyInstance(&model);
    if (!instance || !instance->Hitzone()) return;
    Transform& hitzone = *instance->Hitzone()->GetTransform();
    // Set from the floor target on each call, as the hitzone doesn't follow the puppet by itself.
    // The share adds the offset of the first row bit by bit, from 0 for none to 1 for all of it.
    hitzone.SetPosition(instance->VfxTargetFloor->Position() +
                        Settings.HitzoneScales.FirstRowOffset * frontShare);
    hitzone.SetLocalScale(scale);
}

void BattleScene::Shift(const OnStage& entry, Vector3 way) const {
    // The parts of a boss may share a puppet, which goes with the first. One that moves finds its way by
    // itself.
    const bool isFirst = &entry == &*std::ranges::find(_enemyViews, entry.View, &OnStage::View);
    // A move in progress asks GetPosition for its destination on every frame, so it ends at the
    // right place after a fit; shifting it as well would disturb that.
    if (!entry.View || !isFirst || _moving.contains(entry.Model)) return;
    const auto shift = [way](Transform& place) { place.SetLocalPosition(place.LocalPosition() + way); };
    shift(*entry.View->GetTransform());
    const EnemyInstance* const instance = GetEnemyInstance(entry.Model);
    if (instance && instance->Hitzone()) shift(*instance->Hitzone()->GetTransform());
    if (entry.Model == _focusedModel) shift(*Objects.FocusTarget->GetTransform());
}

Routine BattleScene::MoveEnemy(IEnemyElementModel* model, EnemyPosition destination, int rowDelta,
                               bool isInitialPhase) {
    // Two moves at once would both write the same transform. The entry is looked up only after the
    // wait, as the enemy may have been removed meanwhile.
    while (_moving.contains(model))
        co_yield NextFrame;
    const auto entry = std::ranges::find(_enemyViews, model, &OnStage::Model);
    if (entry == _enemyViews.end() || !entry->View) co_return;
    // The new position counts from the start of the move, so ShownPosition already gives the
    // destination while the puppet is on its way.
    const EnemyPosition origin = std::exchange(entry->Position, destination);
    // Only the main part of a boss moves a puppet; the others just record where they are now.
    if (AsPart(model) && !AsPart(model)->IsMainPart()) co_return;

    // However the move ends, even by being dropped.
    _moving.insert(model);
    // A shared_ptr runs its deleter even when it holds null, so the mark goes when the coroutine's
    // frame does, on every way out. The scene may be gone by then, hence the check.
    const std::shared_ptr<void> moving(nullptr, [scene = Ref(this), model](void*) {
        if (scene) scene->_moving.erase(model);
    });

    // Held apart from the entry, which isn't used after this: the list can change during a yield.
    const Ref<Transform> place = entry->View->GetTransform();
    const Vector3 from = place->LocalPosition();
    // From a multiplier of 0.8 to one of 1 the puppet grows by 1.25. Each step takes back the
    // growth applied so far and puts in the new one, so at half way the factor is 1.125 and the
    // last step multiplies by 1.25 / 1.125. Other changes to the scale during the move are kept
    // that way.
    const float growth = RowMultiplier(destination.Row) / RowMultiplier(origin.Row);
    float grown = 1;
    const auto show = [&](float share) {
        place->SetLocalPosition(Lerp(from, GetPosition(destination), share));
        place->SetLocalScale(place->LocalScale() * (Lerp(1.f, growth, share) / grown));
        grown = Lerp(1.f, growth, share);
        // The hitzone glides from the scale of the old row to that of the new one, and takes on
        // the offset of the first row only when moving there.
        PlaceHitzone(*model, Lerp(HitzoneScale(*model, origin), HitzoneScale(*model, destination), share),
                     destination.Row == 0 ? share : 0);
    };
    // The same curve and timing as in MoveCamera, so the two keep step if their counts match and
    // the camera's coefficient is 1.
    const float seconds = Settings.MoveSeconds(Settings.CurveLength(), rowDelta, isInitialPhase);
    for (float elapsed = 0; place && elapsed < seconds; elapsed += Time::FrameTime()) {
        show(Settings.CameraMovementCurve.Evaluate(Settings.CurveLength() * elapsed / seconds));
        co_yield NextFrame;
    }
    // The puppet can be destroyed in the middle of a move, which ends the loop early.
    if (!place) co_return;
    show(1);
    // Every enemy on stage is sorted again, not just the one that moved.
    for (const OnStage& other : _enemyViews) {
        if (EnemyInstance* const instance = GetEnemyInstance(other.Model)) instance->ComputeSortingOrder();
    }
}

void BattleScene::DestroyEnemyElement(const IEnemyElementModel* model) {
    const OnStage* const entry = Find(model);
    if (!entry) return;
    // A part without its own puppet leaves the shared view standing for the others and only loses
    // its entry.
    if (!AsPart(model) || AsPart(model)->PartData().CreatePuppet) Destroy(entry->View);
    std::erase_if(_enemyViews, [model](const OnStage& other) { return other.Model == model; });
}

void BattleScene::DestroyRaidBossElement(const RaidBossPartModel* part) {
    if (!Find(part)) return;
    if (!part->IsMainPart()) return DestroyEnemyElement(part);
    // With the main part everything on stage goes, whatever it belongs to. The list is emptied
    // first, so nobody finds a view that is being destroyed.
    for (const OnStage& entry : std::exchange(_enemyViews, {}))
        Destroy(entry.View);
}

void BattleScene::HandlePersistentRaidBossPartDeletion() {
    // The order doesn't matter: once the main part has cleared the stage, the remaining ones
    // aren't found and are skipped.
    for (const RaidBossPartModel* part : std::exchange(_persistentParts, {}))
        DestroyRaidBossElement(part);
}

void BattleScene::RefreshAttackState(IBattleCharacterModel& model, AttackType attackState) {
    EnemyInstance* const instance = GetEnemyInstance(&model);
    // A defeated enemy keeps its pose, so a late change of attack state doesn't disturb it.
    if (!instance || model.Health().IsEmpty()) return;
    const IEnemyModel* const enemy = model.AsEnemy();
    // Equipment with a puppet of its own plays along with its bearer. A null model finds no
    // instance and is skipped.
    for (EnemyInstance* const puppet : {instance, GetEnemyInstance(enemy ? enemy->Equipment : nullptr)}) {
        if (puppet && puppet->IsActive())
            attackState == AttackType::None ? puppet->PlayPostAttack() : puppet->PlayPreAttack();
    }
    // The state itself goes to the enemy's own instance, not to its equipment.
    if (enemy) instance->SetAttackState(attackState, *this);
}

void BattleScene::HideNotTargetableEnemies(Enemies enemies) const {
    ForEachInstance(*this, enemies, [](const EnemyInstance& enemy) { enemy.FadeCharacter(); });
}

void BattleScene::UnhideNotTargetableCharacters(Enemies enemies) const {
    ForEachInstance(*this, enemies, [](const EnemyInstance& enemy) { enemy.UnfadeCharacter(); });
}

void BattleScene::DisplayBattleItemTargetOnEnemy(Enemies enemies) const {
    ForEachInstance(*this, enemies, [](const EnemyInstance& enemy) { enemy.ShowBattleItemTarget(true); });
}

void BattleScene::RemoveBattleItemTargetMarker(Enemies enemies) const {
    ForEachInstance(*this, enemies, [](const EnemyInstance& enemy) { enemy.ShowBattleItemTarget(false); });
}

}  // namespace Havrel
