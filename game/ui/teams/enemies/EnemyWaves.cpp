/*
 * Turns the phases of a battle into waves of enemies and pages through them with a fixed set of
 * portraits. Show starts from a reset, makes and sorts the enemies of each phase, prepares a dot
 * for each wave and shows the first. The arrows call OnChangeWave, which moves the index within
 * its bounds and has ShowWave refresh the view. ShowWave needs at least one wave and the dot
 * controller that Show creates.
 */
#include "game/ui/teams/enemies/EnemyWaves.h"

#include "data/PhaseData.h"
#include "data/RaidBossData.h"
#include "data/battles/BattlePhases.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/CharacterSort.h"
#include "models/roster/RosterCharacterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

namespace {

// A wave of seven shows its first five, and a wave of three leaves two portraits hidden.
constexpr int PortraitCount = 5;

/// A raid boss takes the place of the strongest.
std::vector<EnemyWaves::Character> EnemiesOf(const PhaseData& phase, const EnemyWaves::MakeEnemy& makeEnemy) {
    std::vector<EnemyWaves::Character> enemies;
    for (const auto& entry : GetEnemies(phase)) {
        // An entry for which the function gives nothing is left out, so a wave can be shorter than
        // its phase.
        if (auto enemy = makeEnemy(*entry)) enemies.push_back(std::move(enemy));
    }
    const auto& byPower = CharacterSort::GetCharacterSorting(CharacterSortingStrategy::Power);
    // Stable, so enemies that rank the same keep the order of the phase.
    std::ranges::stable_sort(enemies,
                             [&](const auto& left, const auto& right) { return byPower(*left, *right); });

    if (IsReferenceNull(phase.RaidBoss)) return enemies;
    const auto database = RootServices::TryGet<IDatabaseService>();
    if (auto boss = CharacterDataWrapper::CreateBattleCharacterDataWrapper(*database, phase.RaidBoss->Uid)) {
        // A phase may hold nothing but its boss, and front() needs an element. Otherwise the size
        // stays as it is: A, B, C becomes boss, B, C.
        enemies.resize(std::max<std::size_t>(enemies.size(), 1));
        enemies.front() = std::make_shared<RosterCharacterModel>(std::move(boss), database);
    }
    return enemies;
}

}  // namespace

void EnemyWaves::Build(Builder<EnemyWaves>& ui) {
    const auto power = ui.AsColumn().Gap(Space::Small).Pill("Power").AlignX(Align::Center);
    power.Icon("swords", IconSize::Tiny).Tint(Theme::Bad);
    ui->_enemyTeamPowerTextComponent = power.Number("IDS_PRE_ENEMY_POWER_TITLE");

    const auto enemies = ui.Row("Enemies").Centered().Gap(12).Height(220);
    for (int slot = 0; slot < PortraitCount; ++slot)
        ui->_portraits.push_back(
            enemies.Add<CharacterPortraitPrebattleEnemy>("Enemy").Size(156, 210).Hidden());

    const auto pager = ui.Row("Pager").Centered();
    // Both arrows share one handler and differ in the direction bound to it, which is added to the
    // wave index.
    const auto arrow = [&](std::string name, std::string_view icon, int direction) {
        return pager.Overlay("Arrow")
            .Size(Theme::SmallButtonHeight)
            .IconButton(std::move(name), icon)
            .OnClick(&EnemyWaves::OnChangeWave, direction);
    };
    ui->_wavePreviousButton = arrow("PreviousWave", "chevron-left", -1);
    const auto middle = pager.Column().Width(280).Gap(Space::Tiny).Centered();
    ui->_waveIndexTextComponent = middle.Number("IDS_BATTLE_WAVE_X_TITLE").Named("Wave");
    ui->_carouselDotsContainer = middle.Row("Dots").Centered().Gap(Space::Small);
    ui->_waveNextButton = arrow("NextWave", "chevron-right", 1);
}

void EnemyWaves::Show(const IBattleDataWrapper& battle, std::string powerText, const MakeEnemy& makeEnemy) {
    // The waves are appended below, so those of the last battle must be gone first.
    Reset();
    for (const auto& phase : battle.PhasesData())
        _waves.push_back(EnemiesOf(*phase, makeEnemy));
    _enemyTeamPowerTextComponent->SetVariable("TeamPower", std::move(powerText));
    _enemyTeamPowerTextComponent->UpdateLocalizedText();

    // Created at the first Show and kept for later ones, which only set up its dots for the new
    // number of waves.
    if (!_carouselDotController)
        _carouselDotController.emplace(TemplateOf<CarouselDot>(), _carouselDotsContainer.Get());
    _carouselDotController->SetupDots(static_cast<int>(_waves.size()));
    // A battle without phases has no wave to index, so the portraits stay hidden, as Reset left
    // them.
    if (!_waves.empty()) ShowWave();
}

void EnemyWaves::OnChangeWave(int direction) {
    const int wave = _currentWaveIndex + direction;
    // With three waves, a step of 1 from index 2 gives 3 and is refused. std::ssize is signed, so
    // the comparison with an int holds for negative values too.
    if (wave < 0 || wave >= std::ssize(_waves)) return;
    _currentWaveIndex = wave;
    ShowWave();
}

void EnemyWaves::ShowWave() const {
    // The index counts from 0, the number on the screen from 1.
    _waveIndexTextComponent->SetVariable("waveNumber", _currentWaveIndex + 1);
    _waveIndexTextComponent->UpdateLocalizedText();
    // Of three waves, the first hides only this arrow and the last only the other one. A single
    // wave hides both.
    _wavePreviousButton->SetActive(_currentWaveIndex > 0);
    _waveNextButton->SetActive(_currentWaveIndex + 1 < std::ssize(_waves));
    _carouselDotController->SetSelectedCarouselDot(_currentWaveIndex);

    const auto& enemies = _waves[_currentWaveIndex];
    for (std::size_t slot = 0; slot < _portraits.size(); ++slot) {
        CharacterPortraitPrebattleEnemy& portrait = *_portraits[slot];
        // Comes before the check of the slot, so a portrait that this wave doesn't need also lets
        // go of its former enemy.
        portrait.ResetView();
        portrait.SetVisible(slot < enemies.size());
        if (slot >= enemies.size()) continue;
        portrait.Initialize(enemies[slot], false, false, !enemies[slot]->Data()->IsRaidBoss(), true);
        portrait.SetOnLongPressAction(Bind<&EnemyWaves::ShowCharacterTooltip>(this));
    }
}

void EnemyWaves::ShowCharacterTooltip(const Character& character) const {
    // Without a tooltip service a long press does nothing.
    if (const auto tooltips = RootServices::TryGet<ITooltipService>())
        RuntimeHook::StartCoroutine(tooltips->ShowCharacterTooltip(character));
}

void EnemyWaves::Reset() {
    _waves.clear();
    _currentWaveIndex = 0;
    // Reset also runs at the start of the first Show, when there is no controller yet.
    if (_carouselDotController) _carouselDotController->Dispose();
    for (const auto& portrait : _portraits) {
        portrait->ResetView();
        portrait->SetVisible(false);
    }
}

}  // namespace Havrel
