#pragma once

#include <ranges>

#include "core/events/Event.h"
#include "sdk/common/json/JsonConverter.h"

namespace Talvera {

/// Tells of each change, with itself as the sender.
class IChangedEvent : public Trackable {
public:
    Event<IChangedEvent> Changed;

protected:
    /// A change within an element that is held by pointer, and tells of its own, is one of its holder too.
    void Watch(const auto& element) {
        if (IChangedEvent* inner = Inner(element)) inner->Changed += Bind<&IChangedEvent::Pass>(this);
    }
    void Unwatch(const auto& element) {
        if (IChangedEvent* inner = Inner(element)) inner->Changed -= Bind<&IChangedEvent::Pass>(this);
    }

private:
    static IChangedEvent* Inner(const auto& element) {
        if constexpr (requires(IChangedEvent * inner) { inner = element.get(); }) return element.get();
        return nullptr;
    }

    void Pass(const IChangedEvent&) { Changed(*this); }
};

template <class T>
class ChangeTrackingList final : public IChangedEvent {
public:
    explicit ChangeTrackingList(std::vector<T> items = {}) : _items(std::move(items)) {
        for (const T& item : _items)
            Watch(item);
    }

    const std::vector<T>& Items() const noexcept { return _items; }

    void Add(T item) { Insert(_items.size(), std::move(item)); }

    void Insert(std::size_t index, T item) {
        if (index > _items.size()) throw IndexOutOfRangeException();
        Watch(*_items.insert(_items.begin() + index, std::move(item)));
        Changed(*this);
    }

    /// The item that it replaces stays watched.
    void Set(std::size_t index, T item) {
        Watch(At(index) = std::move(item));
        Changed(*this);
    }

    void RemoveAt(std::size_t index) {
        Unwatch(At(index));
        _items.erase(_items.begin() + index);
        Changed(*this);
    }

    /// It tells of a change even when there is no such item.
    bool Remove(const T& item) {
        const auto index = static_cast<std::size_t>(std::ranges::find(_items, item) - _items.begin());
        const bool isThere = index < _items.size();
        isThere ? RemoveAt(index) : Changed(*this);
        return isThere;
    }

    void Clear() {
        for (const T& item : std::exchange(_items, {}))
            Unwatch(item);
        Changed(*this);
    }

private:
    T& At(std::size_t index) {
        return index < _items.size() ? _items[index] : throw IndexOutOfRangeException();
    }

    std::vector<T> _items;
};

template <class Key, class Value>
class ChangeTrackingDictionary final : public IChangedEvent {
public:
    explicit ChangeTrackingDictionary(OrderedDictionary<Key, Value> items = {}) : _items(std::move(items)) {
        for (const auto& [key, value] : _items)
            Watch(value);
    }

    const OrderedDictionary<Key, Value>& Items() const noexcept { return _items; }

    void Add(Key key, Value value) {
        Watch(_items.Add(std::move(key), std::move(value)));
        Changed(*this);
    }

    /// The value that it replaces stays watched.
    void Set(const Key& key, Value value) {
        Watch(_items.Set(key, std::move(value)));
        Changed(*this);
    }

    bool Remove(const Key& key) {
        if (!_items.Contains(key)) return false;
        Unwatch(_items[key]);
        _items.Remove(key);
        Changed(*this);
        return true;
    }

    void Clear() {
        for (const auto& [key, value] : std::exchange(_items, {}))
            Unwatch(value);
        Changed(*this);
    }

private:
    OrderedDictionary<Key, Value> _items;
};

/// In JSON they are the plain list or map.
template <std::derived_from<IChangedEvent> Collection>
struct JsonConverter<std::shared_ptr<Collection>> {
    static LooseValue Write(const std::shared_ptr<Collection>& collection) {
        return collection ? ToJsonValue(collection->Items()) : LooseValue();
    }
    static std::shared_ptr<Collection> Read(const LooseValue& json) {
        using Plain = std::remove_cvref_t<decltype(std::declval<Collection>().Items())>;
        return json.IsNull() ? nullptr : std::make_shared<Collection>(FromJsonValue<Plain>(json));
    }
};

}  // namespace Talvera
