/*
 * Shows each claimed level in a popup, and takes two turns of the notice to do it. In the first
 * turn ExecutePopup finds no claimed level and starts the claim; in the second it builds the
 * payload from the design data and opens the popup. Closing the popup clears the claimed level and
 * checks for another, so several levels gained at once are shown one after the other. The
 * controller holds the state between turns, as the notice has none of its own.
 */
#include "game/shell/home/level-up/PlayerLevelUpGameNotice.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/BasicRewardSpecification.h"
#include "data/FixedQuantity.h"
#include "data/LevelRequirement.h"
#include "data/LevelUpRewardData.h"
#include "data/PlayerLevelConfig.h"
#include "data/ResourceData.h"
#include "data/ResourceRewardProperty.h"
#include "data/database/IDatabaseService.h"
#include "data/features/Features.h"
#include "data/player/PlayerLevels.h"
#include "game/shell/home/hub/Buildings.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/shell/home/level-up/PlayerLevelUpPopupView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/tutorial/ITutorial.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// Those of a fixed amount.
std::vector<Reward> RewardsOf(const BasicRewardData& data, const IDatabaseService& database) {
    std::vector<Reward> rewards;
    for (const auto& item : data.BasicRewardList) {
        const auto* const quantity = dynamic_cast<const FixedQuantity*>(item->Quantity.get());
        for (const auto& property : item->Properties) {
            const auto* const named = dynamic_cast<const ResourceRewardProperty*>(property.get());
            // The quantity belongs to the whole item, so an item without a fixed one adds nothing,
            // whatever its properties are.
            if (!named || !quantity) continue;
            if (auto resource = database.Get<ResourceData>(named->Resource.Uid))
                rewards.push_back({std::move(resource), quantity->Quantity});
            // An item gives at most one reward: the first property that names a resource settles
            // it, even if the database doesn't have that resource.
            break;
        }
    }
    return rewards;
}

// True for the exact level, not for those above it: a feature that needs level 5 opens at 5 and no
// longer at 6. Inactive features and inverse requirements don't count, and one matching
// requirement is enough.
bool OpensAt(const FeatureData& feature, int level) {
    return IsActive(feature) && std::ranges::any_of(feature.Requirements, [&](const auto& requirement) {
               const auto* const needed = RecordCast<LevelRequirement>(requirement.get());
               return needed && !needed->Inverse && needed->Level == level;
           });
}

std::vector<std::string> NamesOfWhatOpensAt(int level, const IDatabaseService& database) {
    std::vector<std::string> names;
    // A feature that the database lacks is passed over. An empty nameKey falls back to the
    // feature's own localization key, which is how ChoiceMission gets its name, while buildings
    // bring their captions.
    const auto add = [&](PseudoEnums::Feature id, std::string_view nameKey = {}) {
        const auto feature = PseudoEnumConverter::GetData(id, database);
        if (feature && OpensAt(*feature, level))
            names.push_back(
                LocalizationUtil::Localize(nameKey.empty() ? OrEmpty(feature->LocalizationKey) : nameKey));
    };
    for (const Building& building : Buildings)
        add(building.Feature, building.CaptionKey);
    add(PseudoEnums::Feature::ChoiceMission);
    return names;
}

// For level 7 it compares the energy limits of levels 6 and 7, lists what opens at 7, and looks up
// the rewards under 8.
PlayerLevelUpPayload PayloadOf(int newLevel, const IDatabaseService& database) {
    const auto config = database.GetConfig<PlayerLevelConfig>();
    PlayerLevelUpPayload payload{.NewLevel = newLevel,
                                 .PreviousEnergyMax = GetMaxCampaignEnergyForLevel(*config, newLevel - 1),
                                 .NewEnergyMax = GetMaxCampaignEnergyForLevel(*config, newLevel),
                                 .Opened = NamesOfWhatOpensAt(newLevel, database)};
    // The design data files a level's rewards under the level after it.
    const DataReference* const reference = OrEmpty(config->Rewards).Find(newLevel + 1);
    // With no entry, or no data behind it, the rewards stay empty and the popup still shows the
    // level and the energy.
    if (const auto data = reference ? database.Get<LevelUpRewardData>(reference->Uid) : nullptr)
        payload.Rewards = RewardsOf(*data, database);
    return payload;
}

// Holds its own copy of the payload, so clearing ClaimedLevel on closing doesn't touch what is on
// display.
class PlayerLevelUpPopupHandler final : public QuestionPopupHandler<PlayerLevelUpPopupView> {
public:
    explicit PlayerLevelUpPopupHandler(PlayerLevelUpPayload payload) : _payload(std::move(payload)) {}

    bool CanBackOut() const override { return true; }

    void OnClose() override {
        const auto notices = RootServices::TryGet<GameNoticeManager>();
        // Without a notice manager nothing below runs, and ClaimedLevel stays set. The controller
        // belongs to the root, so the level can still be shown later.
        if (!notices) return;
        const auto levels = RootServices::Get<PlayerLevelUpController>();
        // Must come before the check: while ClaimedLevel is set, IsLevelUpDue is true, and the
        // level just seen would count as due again.
        levels->ClaimedLevel.reset();
        // If the manager still counts this notice as open, the check merely clears a refusal and
        // stores the context. The completion on the next line then lets the following notice come,
        // which may be the next level.
        levels->CheckPlayerLevelUp(ClientContext::LevelUp);
        notices->PopupExecutionComplete(GameNoticeType::PlayerLevelUp, false);
        if (const auto tutorial = RootServices::TryGet<ITutorial>()) tutorial->OnAnimationDone();
        if (const auto bar = AHomeContext::TryGet<ITopBar>()) bar->UpdatePlayerLevel(true);
    }

private:
    void Fill(PlayerLevelUpPopupView& view) override {
        view.Show(_payload);
        RootServices::Get<HvSoundController>()->Play(Sound::Celebration);
    }

    const PlayerLevelUpPayload _payload;
};

}  // namespace

// While a claim is under way MayLevelUp is false, so the notice gets no further turn until the
// answer is in.
bool PlayerLevelUpGameNotice::ShouldShow(AHomeContext& home, GameNoticeManager&) {
    // Before the player has arrived anywhere, the heroes are revealed whom a battle has brought.
    return home.GetBinding<IHomeNavigationController>()->CurrentContext() &&
           home.GetBinding<PlayerLevelUpController>()->MayLevelUp();
}

void PlayerLevelUpGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager& manager) {
    const auto levels = home.GetBinding<PlayerLevelUpController>();
    // This turn opens no popup. ClaimLevel isn't waited for; it ends the turn itself and raises
    // the notices again once the server has answered.
    if (!levels->ClaimedLevel) return Forget(levels->ClaimLevel());
    const auto popup = home.GetBinding<NavigationManager>()->ShowPopup<PlayerLevelUpPopupHandler>(
        &home, PayloadOf(*levels->ClaimedLevel, *home.GetBinding<IDatabaseService>()));
    manager.CancelIfFails(*popup.Shown);
}

}  // namespace Havrel
