/*
 * Assembles timelines in code from tracks, clips and markers, with times in seconds. The builders
 * start from NewTimeline, which fixes the soft-complete time, and then lay clips that may run on
 * past it; WithParticles instead extends a timeline it is handed. Charge, flight, impact and shake
 * are timed against one another, so moving one usually means moving the rest.
 */
#include "game/features/battle-view/looks/EffectTimelines.h"

#include "data/presentation/ShakeSettingsAsset.h"
#include "data/presentation/timelines/BattleShakeable.h"
#include "data/presentation/timelines/TimelineMarkers.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/Ease.h"
#include "engine/timelines/AnimationTrack.h"
#include "game/ui/timelines/MaterialClip.h"
#include "game/ui/timelines/VfxClips.h"
#include "game/ui/timelines/VfxTrack.h"
#include "game/ui/widgets/builder/Prop.h"

namespace Havrel {

namespace {

using Kind = VfxTrack::Kind;

// One time serves as both duration and marker. For Shot that is 0.47, while its impact clip runs
// until 0.45 + 0.45 = 0.9.
std::shared_ptr<TimelineAsset> NewTimeline(std::string name, double softCompleteAt) {
    const auto timeline = std::make_shared<TimelineAsset>();
    timeline->SetName(std::move(name));
    timeline->Duration = softCompleteAt;
    timeline->Markers.emplace_back(std::make_shared<SoftCompleteMarker>())->Time = softCompleteAt;
    return timeline;
}

// Gives the clip a track of its own, so clips may overlap in time. The reference lets the caller
// tune the clip after its track has joined the timeline.
template <class Clip>
Clip& AddTrack(TimelineAsset& timeline, Kind kind, double start, double duration) {
    const auto track = std::make_shared<VfxTrack>(kind);
    Clip& clip = track->Add<Clip>(start, duration);
    timeline.Add(track);
    return clip;
}

void AddShake(TimelineAsset& timeline, double time, float intensity) {
    const auto settings = std::make_shared<ShakeSettingsAsset>();
    settings->Intensity = intensity;
    settings->Twitch = 6;
    settings->Duration = 8;
    const auto shake = std::make_shared<CamShakeMarker>();
    shake->Time = time;
    shake->ShakeSettings = settings;
    shake->PlayerShakeFlags = BattleShakeable::PortraitView | BattleShakeable::GridAnchor;
    shake->EnemyShakeFlags = BattleShakeable::EnemyView | BattleShakeable::BackgroundDolly;
    timeline.Markers.push_back(shake);
}

}  // namespace

std::shared_ptr<TimelineAsset> Pause(float seconds) { return NewTimeline("Pause", seconds); }

std::shared_ptr<TimelineAsset> Posing(std::shared_ptr<const AnimationClip> clip) {
    // Name and length must be read before the clip is moved into the track below.
    const auto timeline = NewTimeline(clip->Name(), clip->Length);
    const auto track = std::make_shared<AnimationTrack>();
    track->Add(0, std::move(clip));
    timeline->Add(track);
    return timeline;
}

// Soft-completes at 0.3 while the tint runs on until 0.45. Alpha has its own curve, so going from
// white to transparent white fades without changing the colour.
std::shared_ptr<TimelineAsset> Tinting(std::string name, Color from, Color to) {
    const auto timeline = NewTimeline(std::move(name), 0.3);
    const auto track = std::make_shared<CharacterMaterialVfxTrack>();
    track->Add<MaterialClip>(0, 0.45).Main.Tint = {Through({from.R, to.R}), Through({from.G, to.G}),
                                                   Through({from.B, to.B}), Through({from.A, to.A})};
    timeline->Add(track);
    return timeline;
}

// Alters the given timeline and returns the same one, so a shared timeline would gain another
// track with each call.
std::shared_ptr<TimelineAsset> WithParticles(std::shared_ptr<TimelineAsset> timeline) {
    AddTrack<OverlayClip>(*timeline, Kind::CharacterParticles, 0, 0.7);
    return timeline;
}

std::shared_ptr<TimelineAsset> ShotTimeline() {
    const auto timeline = NewTimeline("Shot", 0.47);
    AddTrack<ChargeClip>(*timeline, Kind::Source, 0, 0.35);
    // The flight covers 0.15 to 0.45, so impact and shake start just as it ends.
    auto& flight = AddTrack<ProjectileTweenClip>(*timeline, Kind::Cast, 0.15, 0.3);
    flight.TweenCurve = Through({0, 0.35f, 1});
    flight.XOffsetCurve = {1, Through({0, -0.9f, 0}), Through({0, 0.9f, 0})};
    AddTrack<OverlayClip>(*timeline, Kind::Impact, 0.45, 0.45);
    AddShake(*timeline, 0.45, 0.14f);
    return timeline;
}

std::shared_ptr<TimelineAsset> BeamTimeline() {
    const auto timeline = NewTimeline("Beam", 0.35);
    AddTrack<ChargeClip>(*timeline, Kind::Source, 0, 0.4);
    // The beam lasts from 0.2 to 0.5, so it still shows when impact and shake begin at 0.25.
    AddTrack<BeamClip>(*timeline, Kind::Cast, 0.2, 0.3);
    AddTrack<OverlayClip>(*timeline, Kind::Impact, 0.25, 0.45);
    AddShake(*timeline, 0.25, 0.2f);
    return timeline;
}

std::shared_ptr<TimelineAsset> RicochetTimeline() {
    constexpr int MostTargets = 6;
    const auto timeline = NewTimeline("Ricochet", 0.26);
    const auto flights = std::make_shared<VfxTrack>(Kind::Cast);
    // Hops start 0.4 apart and last 0.25, which leaves gaps of 0.15 on their shared track; the
    // sixth runs from 2.0 to 2.25.
    for (int hop = 0; hop < MostTargets; ++hop)
        flights->Add<ProjectileTweenClip>(0.4 * hop, 0.25).YOffsetCurve = {1, Through({0, 1, 0})};
    timeline->Add(flights);
    AddTrack<OverlayClip>(*timeline, Kind::Impact, 0.25, 0.45);
    return timeline;
}

std::shared_ptr<TimelineAsset> BlastTimeline() {
    const auto timeline = NewTimeline("Blast", 0.7);
    AddTrack<ChargeClip>(*timeline, Kind::Source, 0, 0.35);
    // If the first shot leaves at 0.1, the fourth leaves at 0.1 + 3 * 0.05 = 0.25 and lands at
    // 0.53, just before the area impact.
    auto& volley = AddTrack<FirearmClip>(*timeline, Kind::Cast, 0.1, 0.5);
    volley.ShotCount = 4;
    volley.ShotDelay = 0.05f;
    volley.TweenTime = 0.28f;
    volley.XSpread = 3;
    volley.YSpread = 0.8f;
    volley.XMirror = true;
    AddTrack<OverlayClip>(*timeline, Kind::AoeImpact, 0.55, 0.55);
    AddTrack<OverlayClip>(*timeline, Kind::Impact, 0.6, 0.45);
    AddShake(*timeline, 0.55, 0.35f);
    return timeline;
}

std::shared_ptr<TimelineAsset> StatusTimeline() {
    constexpr int MostIcons = 4;
    const auto timeline = NewTimeline("Status", 0.3);
    timeline->Add(std::make_shared<CharacterMaterialVfxTrack>());
    AddTrack<OverlayClip>(*timeline, Kind::StatusEffect, 0, 0.6);
    // Each icon starts as the one before it ends: at 0, 0.6, 1.2 and 1.8.
    for (int icon = 0; icon < MostIcons; ++icon) {
        const auto track = std::make_shared<AnimationTrack>();
        track->Add(0.6 * icon, ClipBuilder("Float", 0.6f)
                                   .Position("Icon", {{}, {0, 1}}, {.Ease = Ease::Out})
                                   .Alpha("Icon", {0, 1, 1, 1, 0}));
        timeline->Add(track);
    }
    return timeline;
}

}  // namespace Havrel
