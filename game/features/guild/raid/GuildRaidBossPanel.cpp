/*
 * Shows the raid boss with his tier, health and the guild energy, or a placeholder when there is
 * no boss to show. Initialize hooks up the buttons and the raid model. After that a change of the
 * model redraws everything through OnModelChanged, while the ticker repeats Tick for the energy
 * and the countdown. Tick also watches the id of the running event and tells the owner when it
 * differs from the last one seen; the panel fetches nothing itself. OnModelChanged and Tick both
 * read _raids, so neither may run before Initialize has set it.
 */
#include "game/features/guild/raid/GuildRaidBossPanel.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/GuildRaidBossProgressionData.h"
#include "data/RaidBossData.h"
#include "data/ResourceState.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/raids/RaidTiers.h"
#include "game/services/social/raid/GuildService.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

/// Empty while none can be fought.
std::string RunningEventOf(const GuildService& raids) {
    // An event in its ramp-down counts as none, so the id turns empty when the ramp-down starts,
    // and Tick takes that for a change.
    const auto event = raids.GetActiveRaidBossEvent();
    return event && !event->IsInRampDown() ? event->TrackingId : "";
}

// A player without an entry for this currency has 0.
std::int64_t GuildEnergy() {
    const auto resources = RootServices::Get<PlayerStateService>()->Get<ResourceState>();
    return GetValueOr(resources->Resources,
                      PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::GuildEnergy), 0);
}

}  // namespace

void GuildRaidBossPanel::Build(Builder<GuildRaidBossPanel>& ui) {
    ui.AsColumn().On(Surface::Panel).Gap(Space::Small);
    ui->_ticker = ui.With<Ticker>();
    const auto heading = ui.Row().Gap(Space::Small);
    heading.Heading("IDS_RAID_TITLE").Grow().ContentX(Align::Start);
    ui->_timerComponent = heading.Add<TimerComponent>();
    ui->_instructionsButton = heading.IconButton("Rules", "help", Tone::Muted);

    const auto active = ui.Column("Active").Grow().Gap(Space::Small);
    ui->_active = active;
    const auto stage = active.Overlay("Stage").Grow().Clipped();
    const auto background = stage.Backdrop();
    background->SetCrops(true, {0.5f, 0.7f});  // at the horizon
    ui->_background = background;
    ui->_boss = stage.Picture().Named("Boss").Cover(-Space::Medium);
    const auto names = active.Row().Gap(Space::Small);
    ui->_bossName = names.Heading().Named("BossName").Grow().ContentX(Align::Start);
    ui->_tier = names.Text().Named("Tier").Tint(Theme::Accent);
    const auto health = active.Bar(Tone::Danger).Height(52);
    ui->_health = health;
    ui->_healthText = health.Number().Named("Health").FontSize(32);
    const auto buttons = active.Row().Gap(Space::Small);
    ui->_infoButton = buttons.IconButton("RaidInfo", "trophy");
    const auto attack = buttons.Row("Attack").Grow().Gap(Space::Small);
    ui->_attack = attack;
    ui->_fightButton = attack.PrimaryButton("Fight", "IDS_RAID_FIGHT_BTN").Grow();
    const auto energy = attack.Pill("Energy").Gap(Space::Tiny);
    energy.Icon("flash", IconSize::Small).Tint(Theme::Warning);
    ui->_energy = energy.Number();
    // Shares the row with the attack group. ShowBoss shows exactly one of the two, so each may
    // grow into the same space.
    ui->_beatenText = buttons.Paragraph().Named("Beaten").Grow();

    const auto inactive = ui.Column("Inactive").Grow().ContentY(Align::Center);
    ui->_inactive = inactive;
    inactive.Icon("sword", IconSize::Huge).Tint(Theme::Dimmed).AlignX(Align::Center);
    ui->_noRaidsText = ui.Paragraph("IDS_RAID_NONE_DESC").Named("NoRaids");
}

void GuildRaidBossPanel::Initialize(Ref<GuildService> raids, Parameters parameters) {
    // Subscribes only while _raids is still null, so that a second Initialize doesn't make each
    // change of the model redraw twice. It has to stand before the next line, which sets _raids
    // and moves the parameter away.
    if (!_raids) raids->RaidModel.ModelChanged += Bind<&GuildRaidBossPanel::OnModelChanged>(this);
    _raids = std::move(raids);
    _eventChanged = std::move(parameters.EventChanged);
    // Set before the first Tick, which OnModelChanged calls below. Otherwise an event that is
    // already running would be reported as a change at once.
    _runningEvent = RunningEventOf(*_raids);
    SetAction(*_fightButton, std::move(parameters.StartRaid));
    SetAction(*_infoButton, std::move(parameters.Info));
    SetAction(*_instructionsButton, std::move(parameters.Instructions));

    OnModelChanged();
    _ticker->Run(Bind<&GuildRaidBossPanel::Tick>(this));
}

// Hides the parts that belong to a raid without touching _raids, so it works on a panel that was
// never initialized.
void GuildRaidBossPanel::ShowUnavailable() {
    _active->SetActive(false);
    Activate(_timerComponent, false);
    Activate(_instructionsButton, false);
}

void GuildRaidBossPanel::OnModelChanged() {
    const auto& raid = _raids->RaidModel.ActiveRaidBoss();
    // The order matters: ShowBoss dereferences the raid, so it's called last, and only when the
    // model is initialized and has one. When it returns false the panel falls back to the inactive
    // half.
    const bool hasBoss = _raids->RaidModel.IsInitialized() && raid && ShowBoss(*raid);
    _active->SetActive(hasBoss);
    _inactive->SetActive(!hasBoss);
    // One that is beaten says it in its own place.
    Activate(_noRaidsText, !hasBoss && _raids->RaidModel.IsInitialized() && !_raids->GetNextRaidBossEvent());
    // Brings timer and energy in line with the new model now, not at the ticker's next turn.
    Tick();
}

// Fills in the boss and returns true even when he is beaten. TierHealth tells the two cases apart:
// a value means a fight with bar and button, no value means the beaten text instead.
bool GuildRaidBossPanel::ShowBoss(const GuildRaidBossEventModel& raid) const {
    const auto database = RootServices::Get<IDatabaseService>();
    const auto progression = raid.Event->GuildRaidBossProgressionReference.GetData(*database);
    const auto boss =
        progression ? GetTierBoss(*progression, raid.Result->CurrentTierZeroBased, *database) : nullptr;
    // Leaves before any widget is changed; the caller then hides the whole active half.
    if (!boss) return false;
    if (progression->Background) _background->ShowWithImage(SpriteBundledRef(progression->Background));
    _boss->ShowWithImage(SpriteBundledRef(boss->LivingWorldSprite));
    _bossName->SetLocalizationKey(boss->NameKey);

    const std::optional<int> health = raid.TierHealth(*database);
    Activate(_health, health.has_value());
    _attack->SetActive(health.has_value());
    Activate(_beatenText, !health);
    if (!health) {
        _tier->SetLocalizationKey("IDS_RAID_BEATEN_TITLE");
        _beatenText->SetLocalizationKey(_raids->GetNextRaidBossEvent() ? "IDS_RAID_BEATEN_DESC"
                                                                       : "IDS_RAID_NONE_DESC");
        return true;
    }
    // Tiers count from 0 in the model and from 1 on screen, so index 2 reads as tier 3.
    _tier->SetVariable("RaidTier", raid.Result->CurrentTierZeroBased + 1);
    _tier->SetLocalizationKey("IDS_RAID_TIER_TITLE");
    // Calling value() on an empty optional throws, so this relies on HealthLeft having a number
    // whenever TierHealth has one.
    const int left = raid.HealthLeft(*database).value();
    // The share that is left, e.g. 300 of 1200 gives 0.25. The casts avoid integer division, which
    // would give 0 there, and a maximum of 0 gives an empty bar instead of a division by zero.
    _health->SetValue(*health > 0 ? static_cast<float>(left) / static_cast<float>(*health) : 0);
    _healthText->SetText(fmt::format("{}/{}", left, *health));
    return true;
}

void GuildRaidBossPanel::Tick() {
    const int most = _raids->GetMaximumGuildEnergy();
    // Caps what is shown at the maximum: 7 with a maximum of 5 reads 5/5.
    _energy->SetText(fmt::format("{}/{}", std::min<std::int64_t>(GuildEnergy(), most), most));

    const auto& raid = _raids->RaidModel.ActiveRaidBoss();
    const auto next = _raids->GetNextRaidBossEvent();
    // A beaten boss has no tier health and so doesn't count as running. The timer then counts down
    // to the next event, or is hidden if there is none.
    const bool isRunning = raid && raid->IsActive() && !raid->Event->IsInRampDown() &&
                           raid->TierHealth(*RootServices::Get<IDatabaseService>());
    Activate(_timerComponent, isRunning || next);
    if (isRunning) {
        _timerComponent->SetTimer(raid->Event->RampsDownIn(), raid->Event->Actual.Duration(),
                                  "IDS_RAID_ENDS_TITLE");
    } else if (next) {
        _timerComponent->SetTimer(next->Actual.BeginIn(), 0, "IDS_RAID_BEGINS_TITLE");
    }
    std::string running = RunningEventOf(*_raids);
    // The new id is stored before the handler is called, so each change is reported once: from "a"
    // to empty when the ramp-down starts, then from empty to "b" when the next event runs.
    if (std::exchange(_runningEvent, running) != running) _eventChanged();
}

}  // namespace Havrel
