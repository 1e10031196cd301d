#pragma once

#include <memory>
#include <vector>

#include "stand-in/Namespace.h"

namespace Havrel {
struct ShopTabData;
}

namespace StandIn {

class Call;
class Commands;

/// Of both shops, as the client makes them.
std::vector<std::shared_ptr<ShopTabData>> ShopTabs(Call& call);

/// Offers, refreshes of tabs and upgrade offers. What costs real money is refused: there is no store here.
void AddShopCommands(Commands& commands);

void AddUpsellCommands(Commands& commands);
/// Summons with their guarantees, and their chests.
void AddSummonCommands(Commands& commands);

}  // namespace StandIn
