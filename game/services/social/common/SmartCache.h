#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

/// Keeps so many values, and makes room by dropping the one that has been asked for least often.
template <class Key, class Value>
class SmartCache {
public:
    struct Entry {
        Key Id;
        Value Stored;
        std::size_t Hits = 0;
    };

    explicit SmartCache(std::size_t capacity) : _capacity(std::max<std::size_t>(capacity, 1)) {}

    /// A key that is there keeps its value.
    void Add(const Key& key, Value value) {
        if (_places.contains(key)) return;
        if (_places.size() >= _capacity) CleanCache(1);
        _places.emplace(key, Place{_entries.Take({key, std::move(value)}), _buckets.front().Take(key)});
    }

    /// From pairs of a key and its value, in their order.
    template <class Pairs>
    void AddRange(const Pairs& items) {
        for (const auto& [key, value] : items)
            Add(key, value);
    }

    /// Drops so many, those first that have been asked for least often.
    void CleanCache(std::size_t itemCount) {
        for (itemCount = std::min(itemCount, _places.size()); itemCount > 0; --itemCount)
            Evict();
    }

    /// Null when there is none. Like `FindEntry`, it counts a hit.
    const Value* TryGetValue(const Key& key) {
        const auto found = _places.find(key);
        return found == _places.end() ? nullptr : &CountHit(found->second).Stored;
    }

    /// The first whose value matches, or null.
    const Entry* FindEntry(const std::function<bool(const Value&)>& matches) {
        for (const auto& entry : _entries.All) {
            if (entry && matches(entry->Stored)) return &CountHit(_places.at(entry->Id));
        }
        return nullptr;
    }

    std::vector<Entry> GetEntries() const {
        std::vector<Entry> entries;
        for (const auto& entry : _entries.All) {
            if (entry) entries.push_back(*entry);
        }
        return entries;
    }

private:
    /// A newcomer takes the slot that was vacated last, which decides who goes first among equals.
    template <class T>
    struct Slots {
        std::size_t Take(T item) {
            if (Vacant.empty()) {
                All.emplace_back(std::move(item));
                return All.size() - 1;
            }
            const std::size_t slot = Vacant.back();
            Vacant.pop_back();
            All[slot] = std::move(item);
            return slot;
        }

        void Vacate(std::size_t slot) {
            All[slot].reset();
            Vacant.push_back(slot);
            if (Vacant.size() == All.size()) *this = {};
        }

        std::vector<std::optional<T>> All;
        std::vector<std::size_t> Vacant;
    };

    struct Place {
        std::size_t AmongEntries;
        std::size_t InBucket;
    };

    const Entry& CountHit(Place& place) {
        Entry& entry = *_entries.All[place.AmongEntries];
        _buckets[entry.Hits].Vacate(place.InBucket);
        if (++entry.Hits == _buckets.size()) _buckets.emplace_back();
        place.InBucket = _buckets[entry.Hits].Take(entry.Id);
        return entry;
    }

    void Evict() {
        auto& bucket = *std::ranges::find_if(_buckets, [](const auto& keys) { return !keys.All.empty(); });
        const auto place = _places.find(**std::ranges::find_if(bucket.All, &std::optional<Key>::has_value));
        bucket.Vacate(place->second.InBucket);
        _entries.Vacate(place->second.AmongEntries);
        _places.erase(place);
    }

    std::size_t _capacity;
    Slots<Entry> _entries;
    /// The keys by the number of their hits.
    std::vector<Slots<Key>> _buckets{1};
    std::unordered_map<Key, Place> _places;
};

}  // namespace Havrel
