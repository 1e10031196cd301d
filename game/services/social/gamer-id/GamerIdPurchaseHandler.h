#pragma once

#include <string>
#include <utility>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace Havrel {

class Context;

/// Has the player pay for a rename.
class GamerIdPurchaseHandler final : public Trackable {
public:
    explicit GamerIdPurchaseHandler(Ref<Context> root) : _root(std::move(root)) {}

    int GetRenameGamerIdCost() const;
    /// Empty when the design names none.
    std::string GetRenameGamerIdResourceUid() const;
    /// Offers him what is missing.
    bool CheckHasEnough() const;
    Task<> OnPaidRenameGamerId();

private:
    const Ref<Context> _root;
};

}  // namespace Havrel
