/*
 * Builds a stronghold's card in the roster and keeps it up to date. Initialize stores the models
 * and sets the name and faction, then UpdateFromNewState fills in either the open or the locked
 * part and starts the ticker. The ticker runs SetupResourceGeneration, which derives a look from
 * the production, has the animator show the button that goes with it and refreshes costs, progress
 * and timer. ResetView stops the ticker and drops the stronghold and the listeners, so that the
 * card can be given another one.
 */
#include "game/features/strongholds/list/StrongholdRosterPortrait.h"

#include <fmt/core.h>

#include "data/CharacterFactionData.h"
#include "data/CurrencyRessource.h"
#include "data/GameObjectDataRef.h"
#include "data/SpriteDataRef.h"
#include "data/colors/ColorInfos.h"
#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

void StrongholdRosterPortrait::Build(Builder<StrongholdRosterPortrait>& ui) {
    ui.AsRow()
        .On(Surface::Card)
        .Height(440)
        .Gap(Space::Medium)
        .ContentY(Align::Stretch)
        .OnClick(&StrongholdRosterPortrait::OnClick);
    ui->_ticker = ui;
    const auto picture = ui.Area("Picture").Width(320);
    ui->_factionColor = picture.Backdrop("panel fill=#D0D0D0,#404040 radius=18");
    ui->_image = picture.Add<PortraitImage>().Size(310);
    ui->_factionIcon = picture.Icon({}, 72).Named("Faction").Pin(Align::Start, Align::Start, {8, -8});

    const auto words = ui.Column().Grow().Gap(Space::Small);
    ui->_strongholdName = words.Heading().Named("Name");
    const auto open = words.Column("Open").Grow().Gap(Space::Medium);
    const auto standing = open.Row();
    ui->_stars = standing.Add<StarTierComponent>("Stars");
    ui->_techs = standing.Add<TechsComponent>("Tech").Grow();
    standing.Icon("bolt", IconSize::Tiny).Tint(Theme::Accent);
    ui->_powerText = standing.Number().Named("Power");
    const auto gauge = open.Row().Grow();
    // The same currency icon appears here and in the locked part; both go into one list, so that
    // DisplayStrongholdFaction can fill them together.
    ui->_currencyIcons.push_back(gauge.Icon({}, 72));
    ui->_notchedProgressBar = gauge.Add<NotchedNumericProgressBarComponent>("Production").Grow();

    const auto actions = open.Row().Height(Theme::SmallButtonHeight);
    ui->_timer = actions.Add<TimerComponent>("Timer");
    actions.Spacer();
    // The three buttons share one handler, which passes on the stronghold but not which button it
    // was; the listener has to tell from the production what to do.
    const auto act = [](const Builder<Button>& button) {
        return button.Compact().Hidden().OnClick(&StrongholdRosterPortrait::OnButtonPressed);
    };
    const auto start = act(actions.SecondaryButton("Start", "IDS_PVP_SH_START_BTN"));
    ui->_startButtonCostText = start.Number().Named("Cost");
    const auto speedUp = act(actions.PrimaryButton("SpeedUp", "IDS_PVP_SH_SPEEDUP_BTN"));
    ui->_speedUpButtonCostText = speedUp.Number().Named("Cost");
    const auto collect = act(actions.PositiveButton("Collect", "IDS_PVP_SH_COLLECT_BTN"));

    const auto locked = words.Column("Locked").Grow().Centered().Hidden();
    locked.Icon("lock").Tint(Theme::FaintText);
    ui->_conditionRequiredToUnlock = locked.Paragraph("IDS_PVP_SH_UNLOCKCONDITION_TITLE").Named("Condition");
    const auto yield = locked.Pill("Yield");
    ui->_currencyIcons.push_back(yield.Icon({}, IconSize::Small));
    ui->_resourceProductionIfUnlock = yield.Number();
    ui->_unlockButton = locked.PositiveButton("Unlock", "IDS_GLOBAL_UNLOCK_BTN")
                            .Compact()
                            .OnClick(&StrongholdRosterPortrait::OnUnlockElement);

    // These names must match the strings that CurrentLook returns, since those are sent as
    // triggers. Both collect looks show the same button.
    ui->_animator = ui.Animate(
        Switch(Look("Normal").Active(start, {true}), Look("RessourceGeneration").Active(speedUp, {true}),
               Look("PartialCollect").Active(collect, {true}), Look("FullCollect").Active(collect, {true}),
               Look("Locked").Active(open, {false}).Active(locked, {true})));
    // A trigger is sent only when the look changes, so an animator that fell back to its first
    // state while inactive would show the wrong button until the next change.
    ui->_animator->KeepsStateWhileInactive = true;
}

void StrongholdRosterPortrait::Initialize(Ref<StrongholdModel> stronghold,
                                          Ref<const ResourceModel> resources) {
    _elementModel = std::move(stronghold);
    _resourceModel = std::move(resources);
    GetGameObject()->SetName(_elementModel->Uid());
    _strongholdName->SetLocalizationKey(_elementModel->NameKey());
    DisplayStrongholdFaction();
    UpdateFromNewState();
}

void StrongholdRosterPortrait::UpdateFromNewState() {
    const StrongholdModel& stronghold = *_elementModel;
    _image->Load(GameObjectBundledRef(stronghold.RosterPortrait()), !stronghold.Unlocked());
    if (stronghold.Unlocked()) {
        _stars->ShowWithActiveTiers(stronghold.StarRating(), GameConstants::MaxStrongholdStarRanks);
        _techs->ResetState();
        _techs->SetupGearSlots(stronghold.GetTechSlots(), stronghold.TechSlotsEquipped(), stronghold.Level(),
                               *_resourceModel);
        _powerText->SetText(stronghold.GetPowerRating());
    } else {
        _resourceProductionIfUnlock->SetText(fmt::format("{} / {}",
                                                         StrongholdModel::NbOfPvpCurrencyProduction,
                                                         StrongholdModel::PvpCurrencyProductionFrequency));
        _conditionRequiredToUnlock->SetVariable("PlayerLever", stronghold.LevelRequired);
        _conditionRequiredToUnlock->UpdateLocalizedText();
        _unlockButton->SetActive(stronghold.IsUnlockable());
    }
    // Needed for a locked stronghold too: it is this callback that sends the animator the Locked
    // look.
    _ticker->Run(Bind<&StrongholdRosterPortrait::SetupResourceGeneration>(this));
}

void StrongholdRosterPortrait::DisplayStrongholdFaction() const {
    const auto& faction = _elementModel->FactionData();
    // Without a faction or a currency, the color and all the icons stay as they were.
    if (!faction || !_elementModel->PvpCurrency()) return;
    _factionIcon->ShowWithImage(SpriteBundledRef(faction->UiIconSprite));
    if (faction->UiColor) _factionColor->SetColor(GetOstrelColor(*faction->UiColor));
    for (const auto& icon : _currencyIcons)
        icon->ShowWithImage(SpriteBundledRef(_elementModel->PvpCurrency()->IconSprite));
}

// The order of the tests matters: a production that hasn't begun counts as ended in the model, so
// an end of 0 has to be caught before asking what is collectable. After that, something to collect
// with 5000 still to run gives PartialCollect, and with 0 left FullCollect.
std::string_view StrongholdRosterPortrait::CurrentLook(const StrongholdProduction& production) const {
    if (!_elementModel->Unlocked()) return "Locked";
    if (_elementModel->ResourceGenerationEnd() == 0) return "Normal";
    if (!production.IsCollectable()) return "RessourceGeneration";
    return production.GetTimeRemaining() > 0 ? "PartialCollect" : "FullCollect";
}

void StrongholdRosterPortrait::SetupResourceGeneration() {
    if (!_elementModel || !_resourceModel) return;
    const StrongholdModel& stronghold = *_elementModel;
    const StrongholdProduction production = stronghold.Production();
    const std::string_view look = CurrentLook(production);
    // Ticks that find the same look send no trigger, so the animation isn't restarted. Keeping a
    // string_view is enough, because CurrentLook returns only string literals.
    if (std::exchange(_look, look) != look) _animator->SetTrigger(look);
    if (!stronghold.Unlocked()) return;

    const ResourceState& held = *_resourceModel->ResourceState();
    _startButtonCostText->SetText(FontUtil::GetButtonCostString(stronghold.StartGenerationCost(),
                                                                PseudoEnums::CurrencyType::SC_Credits, held));
    // A start that costs nothing shows no price.
    Activate(_startButtonCostText, stronghold.StartGenerationCost() > 0);
    _speedUpButtonCostText->SetText(
        FontUtil::GetButtonCostString(production.GetSpeedUpCost(), PseudoEnums::CurrencyType::HC_Gems, held));
    // To the model, a production that hasn't begun is one that has ended.
    const bool isRunning = stronghold.ResourceGenerationEnd() != 0;
    _notchedProgressBar->SetProgress(
        static_cast<float>(stronghold.ExtractedAmount()),
        isRunning ? static_cast<float>(production.GetFullAvailableResourceAmount()) : 0,
        stronghold.NextCollectRatio(), static_cast<float>(production.GetTotalResourceAmount()));
    // Before a start the timer shows the whole duration: a total of 3600000 ms gives
    // SetTimer(3600000, 3600000), not the 0 left of an ended production.
    _timer->SetTimer(isRunning ? production.GetTimeRemaining() : production.TotalDurationMs(),
                     production.TotalDurationMs());
}

// _look isn't reset: it still tells which state the animator is in, so the next stronghold sends a
// trigger only if its look differs.
void StrongholdRosterPortrait::ResetView() {
    // The ticker stops first, as its callback reads the model that is cleared below.
    _ticker->Stop();
    _image->Clear();
    _elementModel = nullptr;
    ClickAction.Clear();
    UnlockElementAction.Clear();
    ButtonAction.Clear();
}

}  // namespace Havrel
