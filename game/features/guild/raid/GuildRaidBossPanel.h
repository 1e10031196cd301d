#pragma once

#include <string>

#include "engine/ui/controls/Slider.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

class GuildService;
class IDatabaseService;
struct GuildRaidBossEventModel;

/// The boss that the guild fights, or when the next one comes. It follows the raid's model.
class GuildRaidBossPanel final : public Component {
public:
    struct Parameters {
        Handler<> StartRaid{};
        Handler<> Info{};
        Handler<> Instructions{};
        /// A raid has begun or ended, and its boss has to be fetched.
        Handler<> EventChanged{};
    };

    static void Build(Builder<GuildRaidBossPanel>& ui);

    void Initialize(Ref<GuildService> raids, Parameters parameters);
    /// For while raids are switched off.
    void ShowUnavailable();

private:
    void OnModelChanged();
    /// False when the design lacks him.
    bool ShowBoss(const GuildRaidBossEventModel& raid) const;
    void Tick();

    Wired<GameObject> _active;
    Wired<GameObject> _inactive;
    Wired<ImageComponent> _background;
    Wired<ImageComponent> _boss;
    Wired<TextComponent> _bossName;
    Wired<TextComponent> _tier;
    Wired<Slider> _health;
    Wired<TextComponent> _healthText;
    Wired<GameObject> _attack;
    Wired<TextComponent> _energy;
    Wired<TextComponent> _beatenText;
    Wired<TextComponent> _noRaidsText;
    Wired<TimerComponent> _timerComponent;
    Wired<Ticker> _ticker;
    Wired<ButtonComponent> _fightButton;
    Wired<ButtonComponent> _infoButton;
    Wired<ButtonComponent> _instructionsButton;
    Ref<GuildService> _raids;
    NotCloned<Handler<>> _eventChanged;
    std::string _runningEvent;
};

}  // namespace Havrel
