#include "backend/login/social/FacebookFriends.h"

#include "backend/core/time/TirroTime.h"
#include "backend/login/kits/Callbacks.h"
#include "runtime-kit/tasks/TaskEnumerator.h"
#include "support/text/LetterCase.h"

namespace OvrinNet {
namespace {

constexpr std::chrono::minutes ShortestInterval{2};

std::string TextOf(const LooseValue& value) {
    const auto* text = value.If<std::string>();
    return text ? *text : std::string();
}

}  // namespace

void FacebookFriends::Retrieve(std::string_view query, ISocialNetworkKit::Callback callback) {
    if (_kit) _kit->CallGraph(query, "GET", std::move(callback));
}

Routine FacebookFriends::RetrievePermissionStatus() {
    IsPermissionGranted = false;
    co_yield Read("me/permissions/user_friends?fields=status", [this](const LooseList& permissions) {
        IsPermissionGranted =
            !permissions.empty() && EqualsIgnoreCase(TextOf(permissions[0]["status"]), "granted");
    });
}

Routine FacebookFriends::RetrieveSync() {
    if (_lastRetrieveSync && *_lastRetrieveSync + ShortestInterval > _time->GetCurrentOrDefault()) co_return;
    Friends.clear();
    co_yield Read("/me/friends?fields=id,first_name,last_name&limit=100", [this](const LooseList& people) {
        for (const LooseValue& person : people) {
            if (person.Is<LooseMap>())
                Friends.push_back(
                    {TextOf(person["id"]), TextOf(person["first_name"]), TextOf(person["last_name"])});
        }
        _lastRetrieveSync = _time->GetCurrentOrDefault();
    });
}

std::vector<std::string> FacebookFriends::GetIds() const {
    std::vector<std::string> ids;
    for (const FacebookFriendInfo& person : Friends)
        ids.push_back(person.Id);
    return ids;
}

Routine FacebookFriends::Read(std::string query, std::function<void(const LooseList&)> read) {
    const auto answer = FromCallback<ISocialNetworkKit::Result>([&](auto done) { Retrieve(query, done); });
    co_yield Enumerator(answer);
    if (answer.IsCanceled() || !answer.Result().Error.empty()) co_return;
    const auto* list = answer.Result().Data["data"].If<LooseList>();
    read(list ? *list : LooseList());
}

}  // namespace OvrinNet
