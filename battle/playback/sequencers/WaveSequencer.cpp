/*
 * Gathers what is shown when enemies arrive and joins it as the step demands. The constructor adds
 * the transition into a new phase, the handlers and Introduce fill _actions, _intros and _board as
 * facts come in, and Finish hands one action to the parent. Direct calls to the host take effect
 * while the facts arrive, whereas what _make.Call and _make.Show return takes its turn in the
 * sequence. The constructor counts on the model still being at the old phase; handlers that read
 * GetCurrentPhase count on the new one.
 */
#include "battle/playback/sequencers/WaveSequencer.h"

#include "data/PhaseData.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/raid-boss/RaidBossModel.h"

namespace Havrel::Playback {

using Provider = IBattleActionProvider;
using enum Scopes::Step;

WaveSequencer::WaveSequencer(ActionFactory& make, Sequencer* parent, Scopes::Step step)
    : Sequencer(make, parent), _step(step) {
    // An advance stays within its phase, so it gets no transition, camera reset or new background.
    if (step == Advance) return;
    const BattleModel& model = make.Model;
    const int next = model.CurrentPhaseIndex() + 1;
    if (step == NextWave) {
        Add(make.WaitForAllEnemiesDeathAnimationFinished());
        Add(make.Call(&Provider::PrepareWaveTransition, next));
        // The flag is true when the coming phase is the last: with three phases and a current
        // index of 1, next is 2, and 2 + 1 == 3.
        Add(make.Show(WaveTransitionAction{next + 1 == std::ssize(model.Data->PhasesData())}));
    }
    Add(make.Show(ResetCameraAction{step == Opening, model.GetNextPhase()->PhaseType == PhaseType::Static}));
    Add(make.Call(&Provider::SetupBackground, next));
}

// Kept apart from _actions, because the opening plays the board in parallel with their sequence.
void WaveSequencer::On(const Facts::BoardSpawned& spawned) {
    _board = _make.Show(SpawnBoardAction{WhereTheyStand(spawned.Board.GetAddedTiles())});
}

void WaveSequencer::On(const Facts::PhaseBegan& began) {
    Add(_make.Call(&Provider::PreloadEnemies, Characters(began.Enemies.begin(), began.Enemies.end())));
    // With a raid boss in the phase, the host is told by the RaidBossEntered handler instead,
    // which can pass the boss along.
    if (IsReferenceNull(_make.Model.GetCurrentPhase()->RaidBoss))
        _make.Host.OnPhaseBegan(began.Enemies, nullptr);
}

void WaveSequencer::On(const Facts::RaidBossEntered& entered) {
    _make.Host.OnPhaseBegan(_make.Model.EnemyTeam.All(), &entered.Boss);
    Add(_make.Call(&Provider::PreloadRaidBoss, &entered.Boss));
    AddBossIntro(entered.Boss.MainPart());
}

void WaveSequencer::AddBossIntro(IEnemyModel& enemy) {
    if (!_make.Model.GetCurrentPhase()->SkipRaidBossBannerIntro.value_or(false))
        _intros.push_back(_make.Show(BossIntroAction{&enemy}));
}

void WaveSequencer::Introduce(IEnemyElementModel& element, bool isFromBehind) {
    IEnemyModel* const enemy = element.AsEnemy();
    if (!enemy) return;
    if (enemy->ShowIntroSequence() && !enemy->IsRaidBoss()) AddBossIntro(*enemy);
    _make.Host.QueueSpeechBubbles(SpeechBubbleTrigger::Spawn, enemy);
    // The bubbles were queued at once, but are started in playing order. This entry alone makes
    // _intros non-empty, so an enemy from behind without a banner still counts as an introduction
    // in Finish.
    if (isFromBehind)
        _intros.push_back(_make.Call(&IPlaybackHost::StartSpeechBubbles, SpeechBubbleTrigger::Spawn));
}

ActionPtr WaveSequencer::Introductions() {
    if (_intros.empty()) return nullptr;
    // The exchange empties _intros, so that Finish does not repeat what EnemiesReady has already
    // placed. The enemy UI is left off here, and whoever places the result has to switch it on
    // again.
    return Sequential({_make.Call(&Provider::ToggleAllEnemyUI, false),
                       Sequential(std::exchange(_intros, {}), Completion::Strict)});
}

void WaveSequencer::On(const Facts::EnemiesReady&) {
    const EnemyTeamModel& team = _make.Model.EnemyTeam;
    if (team.RaidBossMainPart())
        Add(_make.Call(&Provider::AssignIdToRaidbossInstanceParts, std::ref(*team.RaidBossModel)));
    Add(_make.UpdateGridArrows());
    Add(Introductions());
    Add(_make.Call(&IPlaybackHost::StartSpeechBubbles, SpeechBubbleTrigger::Spawn));
    if (_step == Opening) Add(_make.UnlockInput());
    Add(_make.Call(&Provider::ToggleAllEnemyUI, true));

    Actions countdowns;
    for (IEnemyModel* const enemy : team.ActiveEnemies())
        countdowns.push_back(_make.UpdateEnemyTurnCountdown(*enemy));
    Add(Parallel(std::move(countdowns)));
    _make.Host.QueueSpeechBubbles(SpeechBubbleTrigger::PhaseStart, nullptr);
    // The opening starts these bubbles in Finish instead, once the objectives have been shown.
    if (_step == NextWave)
        Add(_make.Call(&IPlaybackHost::StartSpeechBubbles, SpeechBubbleTrigger::PhaseStart));
}

void WaveSequencer::Finish() {
    if (_step == Opening) {
        Add(_make.Call(&Provider::ShowObjectives));
        Add(_make.Call(&IPlaybackHost::StartSpeechBubbles, SpeechBubbleTrigger::PhaseStart));
        // The tiles' looks are set with the first steps of the others, before the board comes.
        return _parent->Add(
            Parallel({_make.Call(&Provider::PlayIntroductionFading),
                      _make.Call(&Provider::SetEnemiesCount, _make.Model.GetTotalNumberOfEnemiesForBattle()),
                      Sequential(std::move(_actions)), _board}));
    }

    // Finds only what was introduced since EnemiesReady last took the list, or the whole list if
    // that fact never came.
    const ActionPtr intros = Introductions();
    if (intros) Add(Sequential({intros, _make.Call(&Provider::ToggleAllEnemyUI, true)}));
    const ActionPtr all = Sequential(std::move(_actions));
    // An advance without introductions goes on with the input left as it is.
    _parent->Add(_step == NextWave || intros ? _make.WithInputLocked(all) : all);
}

}  // namespace Havrel::Playback
