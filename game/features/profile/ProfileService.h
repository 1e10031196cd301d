#pragma once

#include "core/tasks/Task.h"
#include "game/features/profile/editor/ProfileElementEnum.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

struct PlayerTitlePortraitEquipResponse;
struct Receipt;

/// Sends what the player does in the editor. It is in the root, so that a reply counts also when the editor
/// has been closed meanwhile.
class ProfileService final : public Trackable {
public:
    explicit ProfileService(Ref<Context> root) : _root(std::move(root)) {}

    /// The server has taken a portrait or a title.
    Event<> PlayerProfileEdited;

    /// An empty uid leaves that as it is.
    Task<Receipt> Equip(std::string portraitUid, std::string titleUid);
    /// Has the server grant the new elements of that kind, if there are any.
    Task<> UpdateNewPlayerItemAsSeen(ProfileElementEnum element);

private:
    void OnEquipped(const PlayerTitlePortraitEquipResponse& reply);

    const Ref<Context> _root;
};

}  // namespace Havrel
