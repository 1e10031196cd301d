#pragma once

#include <memory>

#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

/// Shows in the hub the interstitial that suits where the player has been, and counts the impression.
class InterstitialGameNotice : public IGameNotice {
public:
    GameNoticeType NoticeType() const override { return GameNoticeType::Interstitial; }
    GameNoticeLocation Location() const final { return GameNoticeLocation::MainHub; }
    GameNoticePriority Priority() const override { return GameNoticePriority::Interstitial; }
    bool ShouldShow(AHomeContext& home, GameNoticeManager& manager) final;
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) final;
};

class CharacterUpgradeInterstitialGameNotice final : public InterstitialGameNotice {
public:
    GameNoticeType NoticeType() const override { return GameNoticeType::CharacterOfferInterstitial; }
    GameNoticePriority Priority() const override { return GameNoticePriority::CharacterUpgradeInterstitial; }
};

}  // namespace Havrel
