#pragma once

#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/storage/StorageDictionary.h"

namespace Talvera {

/// A short queue that lasts from run to run: all of it is one JSON list in a storage dictionary.
template <class T>
class StorageQueue {
public:
    StorageQueue(StorageDictionary& storage, std::string queueId)
        : _storage(storage), _queueId(std::move(queueId)) {}

    void Enqueue(T item) {
        std::vector<T> items = Read();
        items.push_back(std::move(item));
        _storage.AddObject(_queueId, ToJsonValue(items));
    }

    std::optional<T> Dequeue() {
        std::vector<T> items = Read();
        if (items.empty()) return std::nullopt;
        T first = std::move(items.front());
        items.erase(items.begin());
        _storage.AddObject(_queueId, ToJsonValue(items));
        return first;
    }

    std::optional<T> Peek() const {
        const std::vector<T> items = Read();
        return items.empty() ? std::nullopt : std::optional(items.front());
    }

    void Clear() { _storage.Remove(_queueId); }

private:
    std::vector<T> Read() const {
        const LooseValue stored = _storage.GetObject(_queueId);
        return stored.IsNull() ? std::vector<T>() : FromJsonValue<std::vector<T>>(stored);
    }

    StorageDictionary& _storage;
    std::string _queueId;
};

/// Hands out the queues, which keep nothing but their place in its dictionary.
class StorageQueueCache {
public:
    explicit StorageQueueCache(const StorageDictionaryFactory& factory)
        : _storage(factory.Create("Talvera.CommonSdk.Collections.StorageQueueCache")) {}

    /// None when the queue has been used for items of another type.
    template <class T>
    std::optional<StorageQueue<T>> Get(const std::string& queueId) {
        _types.TryAdd(queueId, &typeid(T));
        if (*_types[queueId] != typeid(T)) return std::nullopt;
        return StorageQueue<T>(_storage, queueId);
    }

private:
    StorageDictionary _storage;
    OrderedDictionary<std::string, const std::type_info*> _types;
};

}  // namespace Talvera
