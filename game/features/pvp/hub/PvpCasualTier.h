/*
 * Declares the widget for one tier of the casual track. Build must have wired the fields before
 * Initialize uses them, and the owner listens to ClaimAction to learn which tier the player wants
 * to claim.
 */
#pragma once

#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "models/pvp/PvpCasualTierInfo.h"

namespace Havrel {

class IDatabaseService;
class RosterModel;

/// One node of the reward track, and the path that leads up to it.
class PvpCasualTier final : public Component {
public:
    static void Build(Builder<PvpCasualTier>& ui);

    /// With the tier's index.
    NotCloned<Handler<int>> ClaimAction;

    // Sets the index that ClaimAction sends, so it has to run before a press can name the right
    // tier.
    void Initialize(const PvpCasualTierInfo& info, const IDatabaseService& database, RosterModel& roster);
    /// While the path fills or drains, without the player's marker.
    void ShowPathAt(int trophies, int length) const;
    // Plays the short scaling clip that Build has made under the same name; the two strings must
    // match.
    void PlayReached() const { _reached->Play("Reached"); }

private:
    void SetupMedal(const PvpCasualTierInfo& info) const;
    void SetupReward(const PvpCasualTierInfo& info, const IDatabaseService& database,
                     RosterModel& roster) const;
    void SetupPath(const PvpCasualTierInfo& info) const;
    void OnClaimButtonPressed() { ClaimAction(_tierIndex); }
    void OnRewardInspected();

    Wired<GameObject> _path;
    Wired<Image> _pathFill;
    Wired<GameObject> _pathMarker;
    Wired<Label> _pathMarkerText;
    Wired<Image> _medal;
    Wired<ImageComponent> _leagueIcon;
    Wired<TextComponent> _tierNumber;
    Wired<GameObject> _currentGlow;
    Wired<ClipPlayer> _reached;
    Wired<RectTransform> _goalSide;
    Wired<TextComponent> _leagueName;
    Wired<TextComponent> _requirement;
    Wired<RectTransform> _rewardSide;
    Wired<GameObject> _rewardCard;
    Wired<RewardComponent> _rewardComponent;
    Wired<GameObject> _claimOnTile;
    // The same widget as _tutorialButton, held by another type.
    Wired<Button> _claimButton;
    Wired<TutorialButton> _tutorialButton;
    // Counted from 0; the number on the medal is one higher.
    int _tierIndex = 0;
};

}  // namespace Havrel
