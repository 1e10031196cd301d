/*
 * Builds one node of the reward track and fills it from a tier's info. Build lays out the widgets
 * and keeps those that change later in the wired fields. Initialize then picks the sides and hands
 * the info to SetupMedal, SetupPath and SetupReward, which switch their widgets both on and off,
 * so that a node can be filled again for another tier. Presses on the claim button or the reward
 * tile leave through ClaimAction with the tier's index.
 */
#include "game/features/pvp/hub/PvpCasualTier.h"

#include <fmt/core.h>

#include "data/CharacterShardResource.h"
#include "data/GameObjectDataRef.h"
#include "data/PvpLeagueData.h"
#include "data/SpriteDataRef.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

namespace {

constexpr std::string_view ReachedMedal = "shape circle fill=#FFE38A,#E59A1C border=#5A3606";
constexpr std::string_view DistantMedal = "shape circle fill=#4A5280,#2A3058 border=#0A0D20";

}  // namespace

void PvpCasualTier::Build(Builder<PvpCasualTier>& ui) {
    // Both sides of the medal get this same width, so the medal stays in the middle whichever way
    // Initialize swaps them.
    constexpr float SideWidth = 410;
    ui.AsOverlay().Height(270);
    const auto path =
        ui.Overlay("Path").On(Surface::Well).Size(36, 170).Pin(Align::Center, Align::End, {0, -34});
    ui->_path = path;
    path.Area("Unwalked").Cover(-7).With<Image>().Tint(Theme::Dimmed);
    const auto fill = path.Area("Fill").Cover(-7).With<Image>().Tint(Theme::Accent);
    // A filled image shows only the share given by its fill amount. ShowPathAt sets that share,
    // and the path grows from the bottom up.
    fill->SetType(ImageType::Filled);
    fill->SetFillMethod(FillMethod::Upwards);
    ui->_pathFill = fill;

    const auto node = ui.Row("Node").Height(170).AlignY(Align::Start).Centered();
    const auto goal = node.Column("Goal").Width(SideWidth).Centered().Gap(Space::Tiny);
    ui->_goalSide = goal;
    ui->_leagueName = goal.Heading().Named("League").ContentX(Align::Center);
    const auto trophies = goal.Pill().AlignX(Align::Center);
    trophies.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_requirement = trophies.Number().Named("Requirement");

    const auto medal = node.Overlay("Medal").Size(130);
    ui->_currentGlow = medal.Effect("Current");
    ui->_medal = medal.Icon(DistantMedal, 110);
    ui->_leagueIcon = medal.Icon({}, 130).Named("LeagueIcon");
    ui->_tierNumber = medal.Number().Named("TierNumber").FontSize(48);
    ui->_reached = medal.Clip(ClipBuilder("Reached", 0.4f).Scale(Itself, {1, 1.4f, 1}));

    const auto side = node.Row("RewardSide").Width(SideWidth).Centered();
    ui->_rewardSide = side;
    const auto card = side.Row("RewardCard").On(Surface::Card).Pad(Space::Small, Space::Tiny);
    ui->_rewardCard = card;
    const auto tile = card.Add<RewardComponent>().Size(144);
    ui->_rewardComponent = tile;
    // Lies over the whole tile and takes the touches meant for it: a tap claims as the claim
    // button does, and a long press has to be passed on by OnRewardInspected.
    const auto claimOnTile = tile.Area("ClaimTile").Cover().With<InteractiveButton>();
    claimOnTile.Bind(claimOnTile->ClickEvent, &PvpCasualTier::OnClaimButtonPressed);
    claimOnTile.Bind(claimOnTile->LongPressEvent, &PvpCasualTier::OnRewardInspected);
    ui->_claimOnTile = claimOnTile;
    const auto claim =
        card.PositiveButton("Claim", "IDS_CLAIM_BTN").Compact().OnClick(&PvpCasualTier::OnClaimButtonPressed);
    // One widget goes into two fields: SetupReward shows or hides it as a button, and Initialize
    // gives it its tutorial id.
    ui->_claimButton = claim;
    ui->_tutorialButton = claim;

    const auto marker = ui.Pill("Marker").Pin(Align::Center, Align::End, {0, 18}).Plays(Pop(0.2f));
    ui->_pathMarker = marker;
    marker.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_pathMarkerText = marker.Number();
}

// Tier 3, for example, becomes "Tier3" with the tutorial id "PvpClaim3". Its index is odd, so the
// goal goes first and the reward last. Only the two sides are moved, which leaves the medal
// between them.
void PvpCasualTier::Initialize(const PvpCasualTierInfo& info, const IDatabaseService& database,
                               RosterModel& roster) {
    _tierIndex = info.TierIndex;
    GetGameObject()->SetName(fmt::format("Tier{}", _tierIndex));
    _tutorialButton->TutorialButtonID = fmt::format("PvpClaim{}", _tierIndex);
    // The rewards change sides from node to node.
    const bool isLeft = _tierIndex % 2 == 0;
    (isLeft ? _rewardSide : _goalSide)->SetAsFirstSibling();
    (isLeft ? _goalSide : _rewardSide)->SetAsLastSibling();

    SetupMedal(info);
    SetupPath(info);
    // The first node of the track has no reward, so its card is hidden and SetupReward is skipped.
    _rewardCard->SetActive(!info.IsTrackFirstNode());
    if (!info.IsTrackFirstNode()) SetupReward(info, database, roster);
}

void PvpCasualTier::SetupMedal(const PvpCasualTierInfo& info) const {
    // The first node counts as reached here whatever the trophies say.
    const bool isReached = info.IsReached() || info.IsTrackFirstNode();
    // Indices start at 0 but the player counts from 1, so index 3 reads 4.
    _tierNumber->SetText(info.TierIndex + 1);
    _requirement->SetText(info.TrophyRequirement);
    _currentGlow->SetActive(info.VisualState == PvpCasualTierVisualState::Current);
    _medal->SetSprite(Theme::IconSprite(isReached ? ReachedMedal : DistantMedal));
    // The node where a new league begins shows the league's icon and name in place of the plain
    // medal.
    Activate(_medal, !info.NewLeague);
    Activate(_leagueIcon, info.NewLeague != nullptr);
    Activate(_leagueName, info.NewLeague != nullptr);
    if (!info.NewLeague) return;
    _leagueIcon->ShowWithImage(SpriteBundledRef(info.NewLeague->Sprite),
                               isReached ? Theme::Text : Theme::FaintText);
    _leagueName->SetLocalizationKey(info.NewLeague->NameKey);
}

void PvpCasualTier::SetupReward(const PvpCasualTierInfo& info, const IDatabaseService& database,
                                RosterModel& roster) const {
    // A reward can be claimed once: the tier must be reached and its reward not yet taken.
    const bool canClaim = info.IsReached() && !info.RewardClaimed;
    Activate(_claimButton, canClaim);
    _claimOnTile->SetActive(canClaim);

    const auto resource = GetData<ResourceData>(info.RewardResource, database);
    const RewardMarks marks{.Claimed = info.RewardClaimed};
    // Comes before the early return, so that a tile whose resource isn't found doesn't go on
    // showing the previous reward.
    _rewardComponent->ResetState();
    if (!resource) return;
    RewardUtil::SetupRewardComponent(*_rewardComponent, resource, info.RewardAmount, database, marks);
    const auto* const shards = RecordCast<CharacterShardResource>(resource.get());
    // Shards of a character on the roster who isn't recruited yet are shown with that character's
    // portrait and rarity. This replaces what the general setup above has put on the tile, so it
    // must come after it, and it repeats the amount and marks.
    if (const auto stranger = shards ? roster.GetCharacter(shards->Character.Uid) : nullptr;
        stranger && !stranger->IsRecruited())
        _rewardComponent->SetCharacter(GameObjectBundledRef(stranger->Data()->TightPortrait()),
                                       info.RewardAmount, stranger->Data()->Rarity(), marks);
}

void PvpCasualTier::OnRewardInspected() {
    _rewardComponent->GetGameObject()->GetComponent<InspectableItemBase>()->OnItemLongPressed();
}

void PvpCasualTier::SetupPath(const PvpCasualTierInfo& info) const {
    _path->SetActive(!info.IsTrackFirstNode());
    // The lowest node of a window knows nothing of the way to it.
    info.IsReached() ? ShowPathAt(1, 1) : ShowPathAt(info.RequiredTrophiesCurrent, info.RequiredTrophiesMax);
    // Only the next tier gets the marker, and only once there is some progress. ShowPathAt has
    // just hidden it, so it must be turned on after that call: with 30 of 120 trophies the path is
    // a quarter full and the marker reads "30/120".
    if (info.VisualState != PvpCasualTierVisualState::Next || info.RequiredTrophiesCurrent == 0) return;
    _pathMarkerText->SetText(fmt::format("{}/{}", info.RequiredTrophiesCurrent, info.RequiredTrophiesMax));
    _pathMarker->SetActive(true);
}

void PvpCasualTier::ShowPathAt(int trophies, int length) const {
    // The casts keep the fraction, as 30 / 120 in whole numbers would be 0. More trophies than the
    // length give a full path, and a length of 0 gives an empty one instead of a division by zero.
    _pathFill->SetFillAmount(length > 0 ? Clamp01(static_cast<float>(trophies) / static_cast<float>(length))
                                        : 0);
    _pathMarker->SetActive(false);
}

}  // namespace Havrel
