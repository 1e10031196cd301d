#pragma once

#include <string_view>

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

constexpr std::string_view ToString(ContextId id) noexcept {
    constexpr std::string_view names[] = {"None",      "Roster",   "Quests",   "LivingWorld",
                                          "Guild",     "ItemShop", "EventHub", "PvpEntryPoint",
                                          "PvpCasual", "Gacha",    "MainHub"};
    return names[static_cast<int>(id)];
}

}  // namespace Havrel
