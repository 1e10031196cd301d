/*
 * Runs a battle's rules together with its scene and HUD, and tells where the picture departs from
 * the model. The constructor sends the player's input from the view to the rules, lets the frame
 * update drive the playback, and starts the battle. PlayUntil then steps frames until a condition
 * holds, and Differences lists the mismatches as text, so an empty list means that both agree. The
 * helpers before the constructors work out from the model, or read from the HUD, the values that
 * Differences compares.
 */
#include "tests/game/features/battle-view/kit/BattleOnScreen.h"

#include <fmt/format.h>

#include "data/AbilityData.h"
#include "data/PhaseData.h"
#include "data/battles/BattlePhases.h"
#include "data/constants/AbilityTags.h"
#include "data/database/DataExtensionMethods.h"
#include "engine/cameras/Camera.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/looks/BattleLooks.h"
#include "game/ui/widgets/status-effects/StatusEffectIndicator.h"
#include "match3/board/TileGrid.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/battle/rules/kit/SampleBattles.h"

namespace Havrel {

namespace {

// Counted in stepped time, not on the wall clock: at 0.1 seconds a frame the limit falls after
// about 1200 frames, however fast they run.
constexpr double MostSecondsACommand = 120;

BattleScene& NewScene() {
    RegisterBattleLooks();
    return CreateBattleScene();
}

// A usable ability goes before a basic attack. For an ordinary enemy the cast gives null and the
// countdown alone decides; a raid boss part must also be allowed its basic attack.
AttackType NextAttackOf(const IEnemyModel& enemy) {
    if (enemy.CanUseAbility()) return AttackType::Ability;
    const auto* const part = dynamic_cast<const RaidBossPartModel*>(&enemy);
    const bool attacks = enemy.TurnCountdown().Elapsed() && (!part || part->CanUseBasicAttack());
    return attacks ? AttackType::Basic : AttackType::None;
}

/// A raid boss is one, whatever its parts, even while it makes way for minions.
std::size_t EnemiesLeft(const BattleModel& battle) {
    const EnemyTeamModel& team = battle.EnemyTeam;
    const RaidBossPartModel* const boss = team.RaidBossMainPart();
    // The main part may be null. While it has health, the boss adds one here, and its parts are
    // left out of the loop below so that it isn't counted again.
    std::size_t left = team.Unspawned().size() + (boss && !boss->Health().IsEmpty());
    for (const IEnemyModel* const enemy : team.ActiveEnemies())
        left += !enemy->IsRaidBoss();
    // Skips the phases up to and including the current one: at index 0 of three phases, the last
    // two are still to come.
    const auto later = static_cast<std::size_t>(battle.CurrentPhaseIndex() + 1);
    for (const auto& phase : battle.Data->PhasesData() | std::views::drop(later))
        left += GetEnemies(*phase).size() + !IsReferenceNull(phase->RaidBoss);
    return left;
}

// The greatest counter counts, so counters of 2 and 3 give 3. An effect without counters gives 0,
// and the result is never below that.
int TurnsLeft(const StatusEffect& effect) {
    int turns = 0;
    for (const auto& [name, count] : effect.Owner()->Counters())
        turns = std::max(turns, count);
    return turns;
}

// An icon without a label reads as 0, which matches an effect without counters. Text that is no
// number reads as -1, which TurnsLeft can't return, so it turns up as a difference.
int TurnsShown(const StatusEffectIndicator& icon) {
    const auto labels = icon.GetGameObject()->GetComponentsInChildren<Label>();
    return labels.empty() ? 0 : TryParse<int>(labels.front()->Text()).value_or(-1);
}

/// Several of one ability share an icon, and "+" stands for those that have no room.
bool IsMissing(const StatusEffect& status, const GameObject& panel) {
    using namespace AbilityTags;
    // An icon is expected only for an affliction that isn't hidden and is tagged positive or
    // negative. Other effects never count as missing.
    if (!status.IsAffliction() || status.HasTag(HiddenHash) ||
        (!status.HasTag(PositiveHash) && !status.HasTag(NegativeHash)))
        return false;
    return std::ranges::none_of(panel.GetComponentsInChildren<StatusEffectIndicator>(),
                                [&](const StatusEffectIndicator* icon) {
                                    return icon->Data()->Owner()->AbilityData() ==
                                           status.Owner()->AbilityData();
                                }) &&
           std::ranges::none_of(panel.GetComponentsInChildren<Label>(),
                                [](const Label* label) { return label->Text() == "+"; });
}

}  // namespace

// The comma operator makes sure that the sample design is in use before the setup is built.
BattleOnScreen::BattleOnScreen(std::string_view uid, int seed, std::vector<BattleItemBattleViewPayload> items)
    : BattleOnScreen((UseSampleDesign(), SampleBattleSetup(uid, seed)), std::move(items)) {}

// Members are built in the order of their declaration, not of this list. Playback takes Facade and
// Provider, which are made from Screen, so it has to stay declared after them.
BattleOnScreen::BattleOnScreen(BattleSetup setup, std::vector<BattleItemBattleViewPayload> items)
    : Battle(SampleBattleDesign(), std::move(setup)),
      Scene(NewScene()),
      View(Show<BattleView>()),
      Screen(Battle, View, Scene),
      Playback(Battle, Facade, Provider, *this, Scene.GetGridView().Settings.Delays) {
    Scene.Initialize(nullptr, &View);
    View.Initialize({.Battle = Battle, .Scene = Scene, .Gate = this, .BattleItems = std::move(items)});
    View.OnSwapExecuted += {this, [this](Vector2Int from, Vector2Int to) { Battle.Swap({from, to}); }};
    View.OnTileTapped += {this, [this](Vector2Int cell) { Battle.Tap(cell); }};
    View.PlayerTeam().OnTap += {this, [this](IBattleCharacterModel* hero) { Battle.UsePowerMove(*hero); }};
    // PlayUntil only steps frames; it is this subscription that moves the playback on with them.
    RuntimeHook::OnUpdate += {this, [this] { Playback.Update(); }};
    // Comes last, so that the scene, the view and the handlers are ready for whatever the start
    // sets off.
    Battle.Start();
}

bool BattleOnScreen::IsAtRest() const {
    return Playback.IsIdle() && Facade.IsIdle() &&
           std::ranges::none_of(View.GetGameObject()->GetComponentsInChildren<Bar>(),
                                &Bar::HasAnimationInProgress);
}

// The test for 0 forces one frame even if the condition already holds. Otherwise Settle, called
// right after a swap, could find everything idle before the playback had seen the swap.
// FrameSeconds has to be above 0, or the loop never ends.
void BattleOnScreen::PlayUntil(const std::function<bool()>& condition) {
    for (double waited = 0; waited == 0 || !condition(); waited += FrameSeconds) {
        if (waited > MostSecondsACommand)
            throw std::runtime_error("Playback hangs: " + Player.SavePicture("battle-hud/hang"));
        Frames.Step(FrameSeconds);
        if (EachFrame) EachFrame();
    }
}

// Meant for a screen at rest, as after Settle: locked input is itself reported, and values still
// on their way would differ.
std::vector<std::string> BattleOnScreen::Differences() const {
    using enum CharacterUi::UIStat;
    std::vector<std::string> found;
    if (Model().InputLocked()) found.emplace_back("input is locked");

    for (int x = 0; x < GridView::Columns; ++x) {
        for (int y = 0; y < GridView::Rows; ++y) {
            const auto& tile = Battle.Grid()[{x, y}];
            const GridView& board = Scene.GetGridView();
            // The view in the cell has to be the very one that the board finds by the tile's uid.
            // A view of another tile is wrong even if it looks the same.
            if (!board[{x, y}] || board[{x, y}] != board.FindView(tile->Uid()))
                found.push_back(fmt::format("cell {},{}", x, y));
        }
    }
    for (const bool isPlayer : {true, false}) {
        for (IBattleCharacterModel* const character : Model().GetTeam(isPlayer).Active()) {
            const CharacterUi* const ui = View.GetCharacterUi(character);
            const auto compare = [&](const char* name, CharacterUi::UIStat stat, double value) {
                const Bar& bar = *ui->GetBar(stat);
                // An inactive bar has no visible value to read, so the value that the panel is
                // heading for stands in. The shown number is whole: 50 against 50.9 passes, 50
                // against 51 is reported.
                const int shown = bar.IsActive() ? bar.CurrentVisibleValue() : ui->TargetValue(stat);
                if (std::abs(shown - value) > 0.99)
                    found.push_back(
                        fmt::format("{} of {}: {}, not {}", name, character->FriendlyName(), shown, value));
            };
            // The lambda above only captures the pointer, so a missing panel has to be caught
            // here, before the first comparison uses it.
            if (!ui) {
                found.push_back("no panel for " + character->FriendlyName());
                continue;
            }
            compare("health", Health, character->Health().Current());
            compare("armour", Armor, character->Armor().Current());
            compare("charge", Special, character->Special().Current());

            const auto* const portrait = dynamic_cast<const PlayerCharacterUi*>(ui);
            const bool looksReady = portrait && portrait->State() != PortraitState::Normal;
            if (portrait && looksReady != character->CanUseAbility())
                found.push_back(fmt::format("{} {} ready", character->FriendlyName(),
                                            looksReady ? "looks" : "doesn't look"));
            const auto* const panel = dynamic_cast<const EnemyUi*>(ui);
            // For a hero the cast gives null, so this check is for enemies, and an inactive panel
            // is passed over.
            if (panel && panel->IsActive() && panel->AttackState() != NextAttackOf(*character->AsEnemy()))
                found.push_back("what " + character->FriendlyName() + " is about to do");
            for (const StatusEffectIndicator* const icon :
                 ui->GetGameObject()->GetComponentsInChildren<StatusEffectIndicator>()) {
                // Icons and effects are checked in both directions: here for icons whose effect
                // has gone from the model, further down for effects that have no icon.
                if (std::ranges::count(character->StatusEffectsModel().AllEffects(), icon->Data()) == 0)
                    found.push_back("a status that " + character->FriendlyName() + " no longer has");
                if (TurnsShown(*icon) != TurnsLeft(*icon->Data()))
                    found.push_back("how long a status of " + character->FriendlyName() + " lasts");
            }
            for (const auto& status : character->StatusEffectsModel().AllEffects()) {
                if (ui->GetBar(Health)->IsActive() && IsMissing(*status, *ui->GetGameObject()))
                    found.push_back(fmt::format("no icon for {} on {}", *status->Owner()->AbilityData()->Uid,
                                                character->Uid()));
            }
        }
    }
    for (IEnemyElementModel* const element : Scene.GetEnemyElementModels()) {
        const IEnemyModel* const enemy = element->AsEnemy();
        // Catches enemies that the scene keeps after they have left the active team. Elements that
        // are no enemies give null and are skipped, and so are raid bosses.
        if (enemy && !enemy->IsRaidBoss() && std::ranges::count(Model().EnemyTeam.Active(), element) == 0)
            found.push_back(enemy->FriendlyName() + " is still there");
    }
    for (int column = 0; column < std::ssize(Scene.Objects.GridArrows); ++column) {
        const bool isTaken = std::ranges::any_of(
            Model().EnemyTeam.ActiveEnemies(),
            [&](const IEnemyModel* enemy) { return enemy->Position.IsOverlappingWithColumn(column); });
        // Wrong both ways: an arrow enabled over a free column, and one not enabled where an
        // active enemy stands.
        if ((Scene.Objects.GridArrows[column]->CurrentState().Name == "Enable") != isTaken)
            found.push_back(fmt::format("the arrow of column {}", column));
    }
    const auto portraits = View.PlayerTeam().Portraits() |
                           std::views::transform([](const auto& portrait) { return portrait->Model(); });
    if (!std::ranges::equal(portraits, Battle.PortraitOrder())) found.emplace_back("order of the portraits");
    const std::string leftShown =
        View.Header().GetGameObject()->GetComponentsInChildren<Label>(true).front()->Text();
    // Compared as text with the header's first label, and no longer once the battle has ended.
    if (const auto left = EnemiesLeft(Model());
        !Model().HasBattleEnded() && leftShown != std::to_string(left))
        found.push_back(fmt::format("{} enemies left, not {}", leftShown, left));
    return found;
}

Vector2 BattleOnScreen::PixelOf(Vector2Int cell) const {
    const Vector3 point =
        Scene.SceneCamera().WorldToScreenPoint(Scene.GetGridView().GetPositionForCoordinates(cell));
    return {point.X, point.Y};
}

}  // namespace Havrel
