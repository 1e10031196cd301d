#pragma once

#include <algorithm>
#include <cstdint>
#include <fmt/format.h>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/ProfileResourceItem.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "support/collections/Empty.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// A title, portrait or frame that the player has.
template <class T>
struct ProfileElementModel {
    std::shared_ptr<const T> ResourceData;
    std::int64_t UnlockTimestamp = 0;
    bool IsNew = false;  // not seen yet

    const std::string& Uid() const { return UidOf(*ResourceData); }
};

/// The player's titles, portraits or frames.
template <class T>
class ProfileElementInventory {
public:
    using Element = std::shared_ptr<ProfileElementModel<T>>;
    using Records = std::vector<std::shared_ptr<const T>>;
    using OwnedItems = std::optional<std::vector<std::shared_ptr<const ProfileResourceItem>>>;

    /// `kind` is for the log.
    void Fill(const IDatabaseService& database, const OwnedItems& owned, std::string_view kind) {
        _existing = database.GetAll<T>();
        for (const auto& item : OrEmpty(owned)) {
            const std::string& uid = UidOf(item->ResourceItem);
            if (auto record = database.Get<T>(uid)) {
                TryAdd({std::move(record), item->AcquisitionTimestamp});
            } else {
                HvLogger::LogError(fmt::format("{} in player state not found {}", kind, uid));
            }
        }
    }

    const Records& AllExistingElements() const noexcept { return _existing; }
    const OrderedDictionary<std::string, Element>& PlayerElements() const noexcept { return _byUid; }
    /// In the order in which they are shown.
    const std::vector<Element>& UnlockedElementList() const noexcept { return _unlocked; }
    const std::vector<Element>& NewlyUnlockedElements() const noexcept { return _new; }
    bool Contains(std::string_view uid) const { return _byUid.Contains(uid); }

    /// Its uid; empty when there is none.
    const std::string& EquippedElement() const noexcept { return _equipped; }
    void Equip(std::string_view uid) {
        if (uid == _equipped) return;
        _equipped = uid;
        Sort();
    }

    /// False when the player has it already.
    bool TryAdd(ProfileElementModel<T> model) {
        if (Contains(model.Uid())) return false;
        const auto element = std::make_shared<ProfileElementModel<T>>(std::move(model));
        _byUid.Add(element->Uid(), element);
        _unlocked.push_back(element);
        if (element->IsNew) _new.push_back(element);
        return true;
    }

    /// Adds those that the player doesn't have yet, as new.
    void AddNew(const Records& records, std::int64_t unlockTimestamp) {
        bool hasAdded = false;
        for (const auto& record : records)
            hasAdded |= TryAdd({record, unlockTimestamp, true});
        if (hasAdded) Sort();
    }

    /// What the server knows the player to have is new no more, and takes the server's time.
    void UpdateSeen(const OwnedItems& owned) {
        for (const auto& item : OrEmpty(owned)) {
            auto* element = _byUid.FindObject(UidOf(item->ResourceItem));
            if (!element || !element->IsNew) continue;
            element->UnlockTimestamp = item->AcquisitionTimestamp;
            element->IsNew = false;
        }
        std::erase_if(_new, [](const Element& element) { return !element->IsNew; });
    }

    /// The equipped one first, then from the latest to the earliest.
    void Sort() {
        std::ranges::stable_sort(_unlocked, std::greater(), [this](const Element& element) {
            return std::pair(element->Uid() == _equipped, element->UnlockTimestamp);
        });
    }

    /// Of what the player has; what is equipped stays.
    void Clear() {
        _byUid.clear();
        _unlocked.clear();
        _new.clear();
    }

private:
    Records _existing;
    OrderedDictionary<std::string, Element> _byUid;
    std::vector<Element> _unlocked;
    std::vector<Element> _new;
    std::string _equipped;
};

}  // namespace Havrel
