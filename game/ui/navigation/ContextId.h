#pragma once

namespace Havrel {

/// The places of the home screen. Not all have a context of their own: some only name a button of the bar.
enum class ContextId {
    None,
    Roster,
    Quests,
    LivingWorld,
    Guild,
    ItemShop,
    EventHub,
    PvpEntryPoint,
    PvpCasual,
    Gacha,
    MainHub
};

}  // namespace Havrel
