/*
 * Sends the editor's equip and unlock requests through Spending and folds the replies into the
 * player's state. An equip goes from Equip() to OnEquipped(), which compares the reply with what
 * the model has equipped, stores the new state, raises PlayerProfileEdited and then reports to
 * analytics. An unlock takes over the state in the reply, has the model update its seen elements
 * and lets Spending apply the reply. Bindings are looked up in the root context at the time of
 * use.
 */
#include "game/features/profile/ProfileService.h"

#include "data/PlayerPortraitUnlockRequest.h"
#include "data/PlayerPortraitUnlockResponse.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileState.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PlayerTitlePortraitEquipRequest.h"
#include "data/PlayerTitlePortraitEquipResponse.h"
#include "data/PlayerTitleUnlockRequest.h"
#include "data/PlayerTitleUnlockResponse.h"
#include "data/PublicPlayerState.h"
#include "data/profile/PublicProfile.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {
namespace {

// Turns an empty uid into an unset field, so that the request carries no value for an element the
// player hasn't picked.
std::optional<std::string> UnlessEmpty(std::string uid) {
    return uid.empty() ? std::nullopt : std::optional(std::move(uid));
}

/// The friendly names before and after, where the reply has changed the element.
template <class Record>
std::optional<std::pair<std::string, std::string>> ChangeOf(const IDatabaseService& database,
                                                            const std::string& oldUid,
                                                            const std::string& newUid) {
    // An unchanged uid or one without a record gives no change. An old uid without a record still
    // gives one, with an empty name as its first half.
    const auto after = newUid == oldUid ? nullptr : database.Get<Record>(newUid);
    if (!after) return std::nullopt;
    const auto before = database.Get<Record>(oldUid);
    return std::pair(before ? OrEmpty(before->FriendlyName) : "", OrEmpty(after->FriendlyName));
}

// The request goes out without parameters, and updateSeen names the model method that fits its
// kind. The lambda copies both refs, because it runs after this function has returned.
template <class Request>
Task<Receipt> Unlock(Ref<Context> root, void (PlayerInfoModel::*updateSeen)()) {
    const auto spending = root->GetBinding<Spending>();
    return spending->Send(Request(), [=](const auto& reply) {
        // The new state goes in before updateSeen runs, so that the model can't work from the
        // state before the unlock.
        root->GetBinding<PlayerStateService>()->Set(reply.PlayerState);
        (*root->GetBinding<PlayerInfoModel>().*updateSeen)();
        return spending->ApplyReply(reply, ClientContext::Player);
    });
}

}  // namespace

// The receipt is made only once the reply has been handled, so a caller that awaits Done finds the
// new elements already in the state.
Task<Receipt> ProfileService::Equip(std::string portraitUid, std::string titleUid) {
    PlayerTitlePortraitEquipRequest request;
    request.PortraitId = UnlessEmpty(std::move(portraitUid));
    request.TitleId = UnlessEmpty(std::move(titleUid));
    return _root->GetBinding<Spending>()->Send(request,
                                               [this](const PlayerTitlePortraitEquipResponse& reply) {
                                                   OnEquipped(reply);
                                                   return Receipt{Receipt::Outcome::Done};
                                               });
}

void ProfileService::OnEquipped(const PlayerTitlePortraitEquipResponse& reply) {
    const auto database = _root->GetBinding<IDatabaseService>();
    const auto player = _root->GetBinding<PlayerInfoModel>();
    // Both comparisons come before the state is written. Afterwards the model might already give
    // the new uids, and no change would be found.
    const auto portrait = ChangeOf<PlayerProfilePortraitData>(*database, player->CurrentPortraitEquipped(),
                                                              OrEmpty(reply.PortraitId));
    const auto title =
        ChangeOf<PlayerProfileTitleData>(*database, player->CurrentTitleEquipped(), OrEmpty(reply.TitleId));

    const auto states = _root->GetBinding<PlayerStateService>();
    const auto state = states->Get<PublicPlayerState>();
    UpdateEquippedTitleAndPortrait(*state, OrEmpty(reply.TitleId), OrEmpty(reply.PortraitId));
    states->Set(state);
    // Raised after Set(), so that listeners who read the state find the new elements.
    PlayerProfileEdited();

    const auto analytics = _root->GetBinding<GameInteractionDi2Analytics>();
    // If only the title has changed, portrait is empty here and just the title event is sent.
    if (portrait) analytics->SendPlayerProfilePortraitUpdatedEvent(portrait->first, portrait->second);
    if (title) analytics->SendPlayerProfileTitleUpdatedEvent(title->first, title->second);
}

// Frames match neither branch, so for them the task ends without a request. The same goes for a
// kind with nothing newly unlocked.
Task<> ProfileService::UpdateNewPlayerItemAsSeen(ProfileElementEnum element) {
    const auto player = _root->GetBinding<PlayerInfoModel>();
    if (element == ProfileElementEnum::Portraits &&
        !player->PortraitInventory.NewlyUnlockedElements().empty())
        co_await Unlock<PlayerPortraitUnlockRequest>(_root, &PlayerInfoModel::UpdatePortraitSeen);
    if (element == ProfileElementEnum::Titles && !player->TitleInventory.NewlyUnlockedElements().empty())
        co_await Unlock<PlayerTitleUnlockRequest>(_root, &PlayerInfoModel::UpdateTitleSeen);
}

}  // namespace Havrel
