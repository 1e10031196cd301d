#pragma once

#include <string>
#include <utility>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace Havrel {

class Context;

/// Has the player pay for founding a guild and for renaming it.
class GuildPurchaseHandler final : public Trackable {
public:
    struct Price {
        /// Empty when the design names none.
        std::string ResourceUid;
        int Cost = 0;
    };

    explicit GuildPurchaseHandler(Ref<Context> root) : _root(std::move(root)) {}

    Price CreationPrice() const;
    Price RenamePrice() const;
    /// Offers him what is missing.
    bool CheckHasEnough(const Price& price) const;

    Task<> OnPaidCreateGuild() { return Pay(false); }
    Task<> OnPaidRenameGuild() { return Pay(true); }

private:
    Task<> Pay(bool nameChanged);

    const Ref<Context> _root;
};

}  // namespace Havrel
