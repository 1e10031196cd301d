/*
 * Ties the GUID by which a class of events is known to the C++ class that reads, writes and checks
 * it. `Kind` builds a table entry from a class, with lambdas that show the base type outside and
 * work on T inside. `All` holds the table; `Find` searches it by GUID while an event is being
 * made, and `Of` by the object's class once it exists. A class without an entry can't be made from
 * a payload, and `Of` throws for it.
 */
#include "data/live-events/EventKind.h"

#include "core/errors/Errors.h"
#include "data/SpriteDataRef.h"
#include "data/live-events/DatabaseEvent.h"
#include "data/live-events/FimbrelEvent.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/live-events/missions/LivingWorldLocationEvents.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/live-events/payloads/RequiredFields.h"
#include "data/live-events/payloads/SerializationParser.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/rewards/CalendarFimbrelEvent.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "data/live-events/screens/MainHubEvent.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/live-events/shop/ShopButtonEvent.h"
#include "data/live-events/shop/ShopTabEvent.h"

namespace Havrel {
namespace {

// Fills an EventKind in the order in which its members are declared, so a change of order there
// has to be made here as well. The lambdas capture nothing, which is what lets them convert to the
// plain function pointers of the entry. A kind that passes no description, such as GachaEvent,
// gets the default one.
template <class T>
EventKind Kind(std::string_view typeId,
               std::string_view description = "Base event type for all FimbrlEvents in Hv.") {
    return {
        typeId,
        description,
        &typeid(T),
        [](const LooseValue& payload) -> std::shared_ptr<FimbrelEvent> {
            // The object is a whole T behind a pointer to its base, so `Of` can later recognise it
            // by its dynamic class.
            return std::make_shared<T>(SerializationParser::Deserialize<T>(payload));
        },
        [](const FimbrelEvent& event) {
            // The cast is unchecked and holds only for an event that really is a T. Take the entry
            // from `Of` for the same event, as `ToPayload` does.
            return SerializationParser::Serialize(static_cast<const T&>(event));
        },
        [](const FimbrelEvent& event, std::string& error) {
            // The same precondition applies. The cast lets the check work on T, where the base
            // type alone would hide the fields that T adds.
            return ValidateRequiredFieldsRecursive(static_cast<const T&>(event), error);
        },
    };
}

}  // namespace

std::span<const EventKind> EventKind::All() {
    // Built on the first call and kept until the program ends, so spans and pointers into it stay
    // valid. A new class of events needs an entry here with a GUID of its own: if two entries
    // shared a GUID or a class, the searches would stop at the first.
    static const EventKind kinds[] = {
        Kind<PlaceboEvent>("06B2DE28-D79D-4854-B42E-F3467495A90E",
                           "Placebo. This event does nothing. Useful for experiments where you don't want to "
                           "apply an event to all segments."),
        Kind<DatabaseEvent>(
            "6E1FD58F-A4C9-4366-B7CD-713C9F8513CF",
            "This is an event that specifies additional Online Options keys which will be loaded at startup "
            "in place of the regular databases, to be used in experiments."),

        Kind<BaseShopTabEvent>("CCCB074E-370E-4B8D-A5CC-E60A397E0FF5"),
        Kind<ItemShopTabEvent>("8D2E4FF9-4634-43CF-B563-E3A74C9DC4AB",
                               "This is a Shop Event defining a new Tab to add into the Item Shop."),
        Kind<OfferShopTabEvent>("B3D2DC6E-186A-4CF5-B98B-C157AC2B0AF0",
                                "This is a Shop Event defining a new Tab to add into the Offer Shop."),
        Kind<ShopOverrideTabEvent>("7BD3DD4F-7CAE-4710-9F7E-D9556AC492B4",
                                   "This is a Shop Event defining an override Tab."),
        Kind<ShopButtonEvent>("A5CDD008-85C5-47CC-AB28-86C21DE77A9F",
                              "This is a Shop Event defining visual modifications to the Shop button in the "
                              "bottom Navigation bar. "),
        Kind<CharacterUpgradeOfferEvent>("B450F627-ACC8-486F-A1E1-9AEC958488A2"),

        Kind<LivingWorldFullLocationEvent>("DCDF0EAC-6E0B-4A9A-A7FB-FC5BB708BD57",
                                           "This is a Living World event that enables an entire location."),
        Kind<LivingWorldPartialLocationEvent>(
            "8E32D25A-3B3C-41B1-9780-2113D4E26640",
            "This is Living World event that can override one or more nodes in one or more locations."),
        Kind<MissionEvent>("9FB43E9C-6986-491C-B01B-BE02C2DFBDED",
                           "This is a mission event that consists of a series of missions"),
        Kind<GuildRaidBossEvent>(
            "F42F1FD9-6C00-49B0-B832-6249D7C31838",
            "This is an event that defines the current raid boss that a guild can fight"),

        Kind<GachaEvent>("DFCF483B-D7F2-44B3-970D-9F2872545B52"),
        Kind<BattlePassEvent>("6B4CB6F8-2F91-47DD-A32C-374E00FAACB6"),
        Kind<CalendarFimbrelEvent>("38F679C0-78AB-40D9-A735-8D20C5096DFC",
                                   "This is a calendar event that consists of a daily login calendar"),
        Kind<ResourceMultiplierEvent>("02668F09-B07C-4452-BFBD-108A1BBFFEFC"),

        Kind<BaseQuestEvent>("C77A61FE-8631-4E1B-811E-0C70A6F5FB50",
                             "This is a Quest event that defines a quest."),
        Kind<QuestDefaultEvent>("61889F22-B928-4B80-9938-318E9F7AE618",
                                "This is a QuestDefaultEvent that defines a default quest"),
        Kind<QuestOverrideEvent>("66EAD2F7-5636-4858-AFB6-EA3D9A61912F",
                                 "This is a QuestOverrideEvent that defines an override quest"),
        Kind<MilestoneEvent>("75E8FC60-D5DC-48ED-B9FD-4E264B12E437",
                             "This is a milestone event that consists of a series of missions"),
        Kind<FriendInviteEvent>("D80543D1-04BA-4867-9FA1-89C1A6821747"),

        Kind<InterstitialEvent>("BF436A06-6215-498F-8BA7-2CE9BF70C156", "This is an interstitial event"),
        Kind<MainHubEvent>("45374861-3FBA-4637-8955-F2E164EFE28F", "This is a main hub event"),
        Kind<RateAppEvent>("E037A12B-4A6C-48D9-A3AC-D001766B5397"),
    };
    return kinds;
}

const EventKind* EventKind::Find(const Guid& typeId) {
    // The loop variable has to be a reference, since its address is returned; a copy would be gone
    // by then.
    for (const EventKind& kind : All()) {
        // The table keeps GUIDs as text, so entries are parsed one after another on each call
        // until one matches.
        if (Guid::TryParse(kind.TypeId) == typeId) return &kind;
    }
    return nullptr;
}

const EventKind& EventKind::Of(const FimbrelEvent& event) {
    for (const EventKind& kind : All()) {
        // `typeid` of a reference to a polymorphic type gives the class of the object itself. The
        // match is exact, so a class derived from a listed one still needs its own entry. The
        // type_info objects are compared, not their addresses, because one class may have more
        // than one of them.
        if (*kind.Class == typeid(event)) return kind;
    }
    // Also reached for a plain FimbrelEvent or HvFimbrelEvent, which have no entry.
    // `GetDescription`, `ToPayload` and `HvFimbrelEvent::IsValid` let this exception through to
    // their callers.
    throw InvalidOperationException("Fimbrel campaign must define a custom GUID in its class definition.");
}

}  // namespace Havrel
