#pragma once

#include "data/GameNoticeType.h"

namespace Havrel {

class AHomeContext;
class GameNoticeManager;

/// Flags. A notice may name several, a raise names one.
enum class GameNoticeLocation {
    None = 1,
    /// Wherever a raise comes from.
    Immediate = 2,
    LivingWorld = 4,
    LivingWorldZoomedOut = 8,
    TutorialComplete = 16,
    Quest = 32,
    Shop = 64,
    MainHub = 128
};

constexpr GameNoticeLocation operator|(GameNoticeLocation left, GameNoticeLocation right) noexcept {
    return static_cast<GameNoticeLocation>(static_cast<int>(left) | static_cast<int>(right));
}

constexpr bool HasAll(GameNoticeLocation flags, GameNoticeLocation wanted) noexcept {
    return (flags | wanted) == flags;
}

/// In the order in which they are offered.
enum class GameNoticePriority {
    GenericFtue,
    CloseNodeDetailFtue,
    AfterPlayerUpFtue,
    AllowReputationFtue,
    IdfaPermission,
    GamerIdModeration,
    PlayerLevelUp,
    Recruit,
    Reputation,
    VillainCampaign,
    DailyLoginBonus,
    Interstitial,
    CharacterUpgradeInterstitial,
    ScannerUnlock
};

/// A popup that comes by itself, when the player arrives somewhere and no other is open.
class IGameNotice {
public:
    virtual ~IGameNotice() = default;

    virtual GameNoticeType NoticeType() const = 0;
    virtual GameNoticeLocation Location() const = 0;
    virtual GameNoticePriority Priority() const = 0;
    virtual bool ShowDuringFtue() const { return false; }

    virtual bool ShouldShow(AHomeContext& /*home*/, GameNoticeManager& /*manager*/) { return true; }
    /// No other notice shows until this has called `PopupExecutionComplete`, or `CancelPopup` if it opens
    /// nothing.
    virtual void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) = 0;
};

}  // namespace Havrel
