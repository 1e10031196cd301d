/*
 * Gives readable names to the uids of single design records, grouped in one namespace for
 * targeting and one for tutorials. The constants are views of string literals, so they stay valid
 * for the whole run and can be used in constant expressions. Nothing here checks that a record
 * exists: a mistyped uid still compiles and simply equals no record's uid. A value may therefore
 * change only together with the record it names.
 */
#pragma once

#include <string_view>

#include "core/Namespaces.h"

// Uids of design records that the code itself looks for.

namespace Havrel::StaticDataUids {

namespace TargetingAssets {
// The five names match the basic colours of `ColorType`, but nothing ties them together: code that
// starts from a `ColorType` has to choose the constant itself.
inline constexpr std::string_view Blue = "nhyjr2hx";
inline constexpr std::string_view Green = "4s4g2fmu";
inline constexpr std::string_view Purple = "cq3esur7";
inline constexpr std::string_view Red = "6elno5bk";
inline constexpr std::string_view Yellow = "ccxpt6v8";
// This one and the next name a whole side instead of a colour.
inline constexpr std::string_view TargetAllEnemiesTargetGraphUid = "fxak2a1n";
inline constexpr std::string_view TargetAllAlliesTargetGraphUid = "6s0oupwx";
}  // namespace TargetingAssets

namespace Tutorial {
// Shared beginnings of names, as in `FtueMain` and `FtueMainQuestEnter`, help only the reader. The
// uids are unrelated strings, so none can be derived from another.
inline constexpr std::string_view FtueMain = "ar3rfe5o";
inline constexpr std::string_view FtueBattlePass = "4knmiiix";
inline constexpr std::string_view FtueChoiceMissions = "etmnr4o3";
inline constexpr std::string_view FtuePvp = "xik8peh3";
inline constexpr std::string_view FtueLocation = "yfd41pbi";
inline constexpr std::string_view FtueAldrevant = "cabi1c3l";
inline constexpr std::string_view FtueMainMission0Match1 = "d8lg9lu9";
inline constexpr std::string_view FtueMainMission0Match2 = "metkf2dg";
inline constexpr std::string_view FtueMainMission0Match3 = "i1gwj7j4";
inline constexpr std::string_view FtueMainMission0PowerMove = "59j32cwt";
inline constexpr std::string_view FtueMainGachaSummary = "chzwfk0w";
inline constexpr std::string_view FtueMainLivingWorldEnter = "hhnvlh71";
// A record of its own, not another spelling of `FtueMainLivingWorldEnter`: a comparison with one
// doesn't cover the other.
inline constexpr std::string_view FtueMainLivingWorldEnter2 = "bph228d8";
inline constexpr std::string_view FtueMainMission1Tap = "yufztu49";
inline constexpr std::string_view FtueMainMission1Match4 = "xqmgxa4l";
// The names with and without `Tap` hold different uids too, here and for `Match5`.
inline constexpr std::string_view FtueMainMission1Match4Tap = "h1o2ud9y";
inline constexpr std::string_view FtueMainMission1Match5 = "a4lo1cma";
inline constexpr std::string_view FtueMainMission1Match5Tap = "lfiby4za";
inline constexpr std::string_view FtueMainMission2Tap = "nrz186oo";
inline constexpr std::string_view FtueMainMission2ColorWheel = "baxvyepl";
inline constexpr std::string_view FtueMainMission2Match3Weak = "rweza1io";
inline constexpr std::string_view FtueMainMission2Match3Strong = "hg6nkaex";
inline constexpr std::string_view FtueMainMission3Tap = "u0g2mgq1";
inline constexpr std::string_view FtueMainMission4Tap = "eoywtpcf";
inline constexpr std::string_view FtueMainMission4Prebattle1 = "6favyypo";
inline constexpr std::string_view FtueMainMission4Prebattle2 = "olfm12ld";
inline constexpr std::string_view FtueMainMission4Prebattle3 = "co5qharx";
inline constexpr std::string_view FtueMainChapter1Tap = "nup3lv9k";
inline constexpr std::string_view FtueMainChapter1Tap4 = "jruzwscm";
inline constexpr std::string_view FtueMainRosterEnter = "cmc34674";
inline constexpr std::string_view FtueMainRosterPoltrane = "0z89kknc";
inline constexpr std::string_view FtueMainOpenGearPanel = "wmroze4c";
inline constexpr std::string_view FtueMainQuestEnter = "4bsyuo0a";
// Unlike its neighbours this is a readable id. Comparison is exact, so case and underscores count.
inline constexpr std::string_view FtueQuestId = "Quest_FTUE_WinHero_1";
inline constexpr std::string_view PreFtueDailyQuestClaimStep = "qywu1rnh";
inline constexpr std::string_view FtueMainGachaEnter2 = "u9ql9a63";
inline constexpr std::string_view FtueMainChapter2 = "cfnk0tkz";
inline constexpr std::string_view FtueBattlePassEnter = "l4fnekqn";
inline constexpr std::string_view FtueChoiceMissionsLandmarkTap = "nk4vk16l";
inline constexpr std::string_view FtueChoiceMissionsSideSelection = "p39sfdbv";
inline constexpr std::string_view FtueAldrevantLocationTap = "amqj8hdw";
inline constexpr std::string_view FtuePvpMainHubEnter = "svlj54px";
inline constexpr std::string_view FtuePvpSelectOpponent = "1a2vjj7y";
inline constexpr std::string_view FtuePvpClaimTier = "x46zk7uu";
inline constexpr std::string_view FtueLevelUpStep = "cbsea0vw";
inline constexpr std::string_view PreFtueDailyQuestGoStep1 = "stkleu3r";
inline constexpr std::string_view PreFtueDailyQuestGoStep2 = "7ndo27vp";
inline constexpr std::string_view FtueIntroNarrativeSequence = "t82yywq6";
// The same uid as `FtueMainMission0PowerMove`. A comparison with either matches both, so a chain
// of checks can't tell them apart and the first one wins. If the record's uid changes, both have
// to change.
inline constexpr std::string_view FtuePowerMovePowerMoveStep = "59j32cwt";
inline constexpr std::string_view FtueMission0Synergy = "k2aydl5o";
inline constexpr std::string_view EpicMorvokh = "vcj1r0dl";
// Every constant here has the same type, so the compiler accepts a character's uid where a
// tutorial step is wanted. Only the name keeps them apart.
inline constexpr std::string_view KorvashUid = "9i4x4g3u";
inline constexpr std::string_view FeskelUid = "h9yooh31";
inline constexpr std::string_view SkarvelUid = "44wr6h14";
inline constexpr std::string_view GoonsHeavyUid = "siqxkxah";
inline constexpr std::string_view WyssandraUid = "jdrv7g9h";
inline constexpr std::string_view DamageItemUid = "qdrwsp4f";
// Not to be confused with `FtueAldrevant`, which holds another uid.
inline constexpr std::string_view AldrevantUid = "mewq7uvs";
inline constexpr std::string_view Mision0Uid = "da3ttkdt";
}  // namespace Tutorial

}  // namespace Havrel::StaticDataUids
