/*
 * Turns the live event records of the present into hub events and answers the screens' questions
 * about them. Load gathers the records kind by kind, and Admit gives each a key and reuses the hub
 * event held under it or builds a new one. The finished list then replaces _events, dropped events
 * are announced, and those that aren't valid start loading. Screen lists, access point and badge
 * counts are worked out from _events at each call, by way of Shown.
 */
#include "game/services/hub-events/HubEventStore.h"

#include <cstdint>
#include <fmt/format.h>
#include <tuple>

#include "core/events/Handler.h"
#include "data/EventsState.h"
#include "data/InviteState.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/HubFimbrelEvent.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventModel.h"
#include "models/events/EventsModel.h"
#include "models/events/FriendInviteEventModel.h"
#include "models/events/HubEventModel.h"
#include "models/events/MilestoneEventModel.h"
#include "models/notifications/NotificationModel.h"
#include "models/requirements/RequirementService.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

// The key must stay the same from load to load, since Admit finds earlier events by it and Load
// tells by it which have gone. Character events fall through to the last line, together with
// invites and milestones.
std::string KeyOf(const HubFimbrelEvent& record) {
    const auto* const missions = dynamic_cast<const MissionEvent*>(&record);
    if (missions && missions->EventType == MissionEventType::ChallengeEvent) return missions->Id();
    if (dynamic_cast<const ResourceMultiplierEvent*>(&record)) return record.TrackingId;
    return std::string(GetTrackingId(record.TrackingId));
}

/// The models of those of one kind. Each keeps its event alive.
template <class Model>
void ListModels(std::vector<std::shared_ptr<Model>>& models, const HubEventStore::List<HubEvent>& events) {
    models.clear();
    for (const auto& event : events) {
        // The cast gives null for other kinds, which are passed over. The stored pointer shares
        // ownership of the event but points at its model.
        if (auto* const model = dynamic_cast<Model*>(&event->Model())) models.emplace_back(event, model);
    }
}

template <class Kind>
HubEventStore::List<Kind> Sorted(HubEventStore::List<Kind> events, auto rank) {
    // Ascending by rank, on a copy of the caller's list. The sort is stable, so equal ranks keep
    // the order they came in.
    std::ranges::stable_sort(events, {}, [&](const auto& event) { return rank(*event); });
    return events;
}

// Tuples compare from the left: priorities 5 and 2 become -5 and -2, so 5 comes first. Between
// equals the earlier ReviewBegin wins.
auto ByPriorityThenEnd(const HubEvent& event) {
    return std::tuple(-std::int64_t{event.Priority()}, event.ReviewBegin());
}

// False sorts before true, so the negation puts live events in front. Priority decides only when
// ReviewBegin is equal too.
auto LiveFirstThenByEnd(const HubEvent& event) {
    return std::tuple(!event.Model().IsLive(), event.ReviewBegin(), -std::int64_t{event.Priority()});
}

void AddTo(InGameNotification& badge, const auto& events) {
    for (const auto& event : events)
        event->Model().UpdateNotifications(badge);
}

}  // namespace

HubEventStore::HubEventStore(Ref<Context> root, Ref<FimbrelService> liveEvents, Ref<EventsModel> models)
    : _root(std::move(root)), _liveEvents(std::move(liveEvents)), _models(std::move(models)) {}

template <class Kind, class Model>
void HubEventStore::Admit(List<HubEvent>& loaded, const auto& record, std::string_view name,
                          const auto&... arguments) {
    if (!EventModel::HasIds(*record)) return;
    std::string key = KeyOf(*record);
    // Only this load's list is searched, so the first record with a key wins.
    if (std::ranges::count(loaded, key, &HubEvent::Key) > 0)
        return HvLogger::LogWarning(
            fmt::format("{} event with id {} has already been added. Skipping duplicate", name, key));

    // _events still holds the previous load here. An event is reused only if its kind, key and
    // record all match; otherwise a new one is made under the same key.
    std::shared_ptr<HubEvent> event = Find<Kind>(key);
    if (!event || event->Model().Event() != record) {
        event = std::make_shared<Kind>(std::move(key), std::make_shared<Model>(record, arguments...), _root);
        event->EventLoaded += Bind<&HubEventStore::OnEventLoaded>(this);
        // Kinds that name a Part have the stored state applied again when that part of the
        // player's state is updated.
        if constexpr (requires { typename Kind::Part; })
            _root->GetBinding<PlayerStateService>()->RegisterUpdateListener<typename Kind::Part>(
                {event.get(), [made = event.get()](const auto&) { made->ApplyStoredState(); }});
    }
    loaded.push_back(std::move(event));
}

// Handles one type at a time, so that Load can admit invites and bonuses between characters and
// challenges.
void HubEventStore::LoadMissionEvents(List<HubEvent>& loaded, MissionEventType type) {
    const auto database = _root->GetBinding<IDatabaseService>();
    for (const auto& record : _liveEvents->GetEvents<MissionEvent>(Temporality::Present)) {
        if (record->EventType != type) continue;
        if (type == MissionEventType::ChallengeEvent) {
            Admit<ChallengeHubEvent, ChallengeEventModel>(loaded, record, "Challenge", *database);
        } else {
            Admit<CharacterHubEvent, CharacterEventModel>(loaded, record, "Character", *database,
                                                          *_root->GetBinding<NotificationModel>());
        }
    }
}

void HubEventStore::Load() {
    const auto database = _root->GetBinding<IDatabaseService>();
    const NotificationModel& seen = *_root->GetBinding<NotificationModel>();
    const bool hasInvites = IsActive(*_root, PseudoEnums::Feature::InviteFriend);

    // Among equal priorities this order holds.
    List<HubEvent> loaded;
    LoadMissionEvents(loaded, MissionEventType::CharacterEvent);
    for (const auto& record : _liveEvents->GetEvents<FriendInviteEvent>(Temporality::Present)) {
        if (hasInvites)
            Admit<FriendInviteHubEvent, FriendInviteEventModel>(loaded, record, "Friend invite", seen);
    }
    for (const auto& record : _liveEvents->GetEvents<ResourceMultiplierEvent>(Temporality::Present)) {
        if (_root->GetBinding<RequirementService>()->AreRequirementsMet(record->Requirements))
            Admit<MultipliedRewardHubEvent, MultipliedRewardEventModel>(loaded, record, "Bonus", seen);
    }
    LoadMissionEvents(loaded, MissionEventType::ChallengeEvent);
    for (const auto& record : _liveEvents->GetEvents<MilestoneEvent>(Temporality::Present))
        Admit<MilestoneHubEvent, MilestoneEventModel>(loaded, record, "Milestone", database);

    // These lists follow the order of admission, not priority. They are refilled before
    // EventExpired is raised, so its listeners find the new models.
    ListModels(_models->CharacterEvents, loaded);
    ListModels(_models->FriendInviteEvents, loaded);
    ListModels(_models->ChallengeEvents, loaded);
    ListModels(_models->MilestoneEvents, loaded);
    // The swap must come before the search for dropped events, because Find looks in _events. With
    // A and B before and B and C now, only A is reported; an event rebuilt under its old key is
    // not.
    const auto before = std::exchange(
        _events, Sorted(loaded, [](const HubEvent& event) { return -std::int64_t{event.Priority()}; }));
    for (const auto& event : before) {
        if (!Find(event->Key())) OnEventEnded(*event);
    }

    // Loading starts after the swap because OnEventLoaded checks the whole of _events, and an
    // incomplete list could announce the end too early.
    for (const auto& event : loaded) {
        event->ApplyStoredState();
        if (!event->IsValid()) event->Load();
    }
}

// Runs as each event finishes, so the last one outstanding raises AllEventsLoaded. It is raised
// again if a later load finishes while all are loaded.
void HubEventStore::OnEventLoaded() const {
    if (std::ranges::all_of(_events, &HubEvent::IsLoaded)) AllEventsLoaded();
}

void HubEventStore::OnEventEnded(const HubEvent& event) const {
    if (const auto* const milestone = dynamic_cast<const MilestoneEventModel*>(&event.Model()))
        _models->OnMilestoneEventExpired(*milestone);
    EventExpired(event.Key());
}

// Keeps the order of _events, which the callers' stable sorts fall back on for equal ranks.
template <class Kind>
HubEventStore::List<Kind> HubEventStore::Shown() const {
    List<Kind> shown;
    for (const auto& event : _events) {
        if (auto ofKind = std::dynamic_pointer_cast<Kind>(event); ofKind && ofKind->CanShow())
            shown.push_back(std::move(ofKind));
    }
    return shown;
}

HubEventStore::List<ChallengeHubEvent> HubEventStore::Challenges() const {
    // Ascending, unlike the other lists: priority 1 comes before priority 3.
    return Sorted(Shown<ChallengeHubEvent>(), [](const HubEvent& event) { return event.Priority(); });
}

HubEventStore::List<CharacterHubEvent> HubEventStore::ThematicEvents() const {
    return Sorted(Shown<CharacterHubEvent>(), LiveFirstThenByEnd);
}

HubEventStore::List<FriendInviteHubEvent> HubEventStore::FriendInviteEvents() const {
    return Sorted(Shown<FriendInviteHubEvent>(), LiveFirstThenByEnd);
}

HubEventStore::List<MilestoneHubEvent> HubEventStore::MilestoneEvents() const {
    return Sorted(Shown<MilestoneHubEvent>(), ByPriorityThenEnd);
}

// Every kind competes, bonuses included. ReviewBegin settles equal priorities, which the order of
// _events leaves by admission.
std::shared_ptr<HubEvent> HubEventStore::GetAccessPointInfo() const {
    const List<HubEvent> shown = Sorted(Shown<HubEvent>(), ByPriorityThenEnd);
    return shown.empty() ? nullptr : shown.front();
}

bool HubEventStore::CountsBadges() const {
    return _root->GetBinding<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain);
}

// Milestones and bonuses add to neither this count nor that of the challenges.
void HubEventStore::UpdateEventsNotificationCount(InGameNotification& badge) const {
    if (!CountsBadges()) return;
    AddTo(badge, Shown<CharacterHubEvent>());
    AddTo(badge, Shown<FriendInviteHubEvent>());
}

void HubEventStore::UpdateChallengeNotificationCount(InGameNotification& badge) const {
    if (CountsBadges()) AddTo(badge, Shown<ChallengeHubEvent>());
}

// Marks events of every kind that can be shown, challenges included, and leaves hidden ones
// untouched.
void HubEventStore::SeeAllThematicEvents() const {
    for (const auto& event : Shown<HubEvent>())
        event->MarkAsSeen();
}

}  // namespace Havrel
