#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <memory>
#include <type_traits>
#include <utility>

#include "support/collections/HashIndex.h"

namespace Ovrin {

/// What `OrderedDictionary` and `OrderedSet` share: entries in the order in which they were added, each found
/// by its key. They stand side by side in one block of memory and are linked in their order. A handful is
/// searched one by one; from there on a hash index leads to them.
///
/// Adding may move the entries, as in a vector. Removing one leaves all others where they are.
template <class Traits>
class OrderedTable {
protected:
    using Entry = typename Traits::Entry;
    using Comparer = typename Traits::Comparer;
    using Lookup = typename Comparer::Lookup;
    using Position = HashIndex::Position;
    static constexpr Position None = HashIndex::None;

public:
    template <class Shown>
    class Iterator {
    public:
        using iterator_category = std::bidirectional_iterator_tag;
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        using pointer = Shown*;
        using reference = Shown&;

        Iterator() noexcept = default;
        operator Iterator<const Shown>() const noexcept requires(!std::is_const_v<Shown>) {
            return {_table, _position};
        }

        Shown& operator*() const noexcept { return _table->_slots[_position].Content; }
        Shown* operator->() const noexcept { return &**this; }

        Iterator& operator++() noexcept {
            _position = _table->_slots[_position].Next;
            return *this;
        }
        Iterator operator++(int) noexcept {
            const Iterator before = *this;
            ++*this;
            return before;
        }
        Iterator& operator--() noexcept {
            _position = _position == None ? _table->_last : _table->_slots[_position].Previous;
            return *this;
        }
        Iterator operator--(int) noexcept {
            const Iterator before = *this;
            --*this;
            return before;
        }
        friend bool operator==(const Iterator&, const Iterator&) noexcept = default;

    private:
        friend class OrderedTable;
        template <class>
        friend class Iterator;
        Iterator(const OrderedTable* table, Position position) noexcept
            : _table(table), _position(position) {}

        const OrderedTable* _table = nullptr;
        Position _position = None;
    };

    using value_type = Entry;
    using reference = typename Traits::Shown&;
    using const_reference = const Entry&;
    using iterator = Iterator<typename Traits::Shown>;
    using const_iterator = Iterator<const Entry>;
    using size_type = std::size_t;
    using difference_type = std::ptrdiff_t;

    iterator begin() noexcept { return {this, _first}; }
    iterator end() noexcept { return {this, None}; }
    const_iterator begin() const noexcept { return {this, _first}; }
    const_iterator end() const noexcept { return {this, None}; }

    std::size_t size() const noexcept { return _count; }
    bool empty() const noexcept { return _count == 0; }
    std::size_t capacity() const noexcept { return _capacity; }

    /// Makes room for so many entries in all.
    void reserve(std::size_t count) {
        if (count > _capacity) MoveTo(count);
    }

    /// The memory stays, for the next entries.
    void clear() noexcept {
        DestroyEntries();
        _index.Clear();
        _first = _last = _free = None;
        _used = _count = 0;
    }

    void swap(OrderedTable& other) noexcept {
        std::swap(_slots, other._slots);
        std::swap(_index, other._index);
        std::swap(_capacity, other._capacity);
        std::swap(_used, other._used);
        std::swap(_count, other._count);
        std::swap(_first, other._first);
        std::swap(_last, other._last);
        std::swap(_free, other._free);
    }

    bool Contains(Lookup key) const { return PositionOf(key) != None; }

    /// False when there is no such key.
    bool Remove(Lookup key) {
        const Position position = PositionOf(key);
        if (position == None) return false;
        RemoveAt(position);
        return true;
    }

    /// Removes the entry and returns the one after it.
    iterator Remove(const_iterator entry) {
        const Position next = _slots[entry._position].Next;
        RemoveAt(entry._position);
        return {this, next};
    }

    /// Removes every entry that the predicate accepts, and returns how many those were.
    template <class Predicate>
    std::size_t RemoveWhere(Predicate isUnwanted) {
        const std::size_t before = _count;
        for (Position at = _first; at != None;) {
            const Position next = _slots[at].Next;
            if (isUnwanted(std::as_const(_slots[at].Content))) RemoveAt(at);
            at = next;
        }
        return before - _count;
    }

protected:
    OrderedTable() noexcept = default;
    OrderedTable(const OrderedTable& other) { Append(other); }
    OrderedTable(OrderedTable&& other) noexcept { swap(other); }
    OrderedTable& operator=(const OrderedTable& other) {
        if (this != &other) {
            clear();
            Append(other);
        }
        return *this;
    }
    OrderedTable& operator=(OrderedTable&& other) noexcept {
        OrderedTable taken(std::move(other));
        swap(taken);
        return *this;
    }
    ~OrderedTable() { DestroyEntries(); }

    Entry& At(Position position) const noexcept { return _slots[position].Content; }

    Position PositionOf(Lookup key) const {
        const auto isRight = [&](Position position) {
            return Comparer::Equal(Traits::KeyOf(_slots[position].Content), key);
        };
        if (!_index.IsOff()) return _index.Find(Comparer::Hash(key), isRight);
        Position position = _first;
        while (position != None && !isRight(position))
            position = _slots[position].Next;
        return position;
    }

    /// Adds an entry whose key isn't there yet.
    template <class... Args>
    Entry& Append(std::in_place_t, Args&&... args) {
        if (_free == None && _used == _capacity) MoveTo(std::max<std::size_t>(4, _capacity * 2));
        const Position position = _free != None ? _free : _used;
        Slot& slot = _slots[position];
        const Position nextFree = _free != None ? slot.Next : None;
        std::construct_at(&slot.Content, std::forward<Args>(args)...);
        if (_free == None) ++_used;
        _free = nextFree;

        slot.Previous = _last;
        slot.Next = None;
        (_last == None ? _first : _slots[_last].Next) = position;
        _last = position;
        ++_count;
        Index(position);
        return slot.Content;
    }

private:
    /// How many entries are searched one by one.
    static constexpr std::size_t Handful = 8;

    struct Slot {
        Slot() noexcept {}
        ~Slot() {}
        union {
            Entry Content;  // there while the slot is in use
        };
        Position Previous;
        Position Next;  // links the unused ones, too
    };

    void Append(const OrderedTable& other) {
        reserve(other._count);
        for (const Entry& entry : other)
            Append(std::in_place, entry);
    }

    void Index(Position added) {
        if (_index.IsOff() && _count <= Handful) return;
        if (_index.HasRoomFor(_count)) {
            _index.Add(HashAt(added), added);
            return;
        }
        _index.Restart(_count * 2);
        for (Position at = _first; at != None; at = _slots[at].Next)
            _index.Add(HashAt(at), at);
    }

    std::size_t HashAt(Position position) const {
        return Comparer::Hash(Traits::KeyOf(_slots[position].Content));
    }

    void RemoveAt(Position position) {
        if (!_index.IsOff()) _index.Remove(HashAt(position), position);
        Slot& slot = _slots[position];
        (slot.Previous == None ? _first : _slots[slot.Previous].Next) = slot.Next;
        (slot.Next == None ? _last : _slots[slot.Next].Previous) = slot.Previous;
        slot.Next = std::exchange(_free, position);
        --_count;
        std::destroy_at(&slot.Content);
    }

    /// Every slot keeps its position, so that links and index stay true.
    void MoveTo(std::size_t capacity) {
        auto slots = std::make_unique_for_overwrite<Slot[]>(capacity);
        for (Position at = 0; at < _used; ++at) {
            slots[at].Previous = _slots[at].Previous;
            slots[at].Next = _slots[at].Next;
        }
        for (Position at = _first; at != None; at = _slots[at].Next) {
            Traits::Move(&slots[at].Content, _slots[at].Content);
            std::destroy_at(&_slots[at].Content);
        }
        _slots = std::move(slots);
        _capacity = static_cast<Position>(capacity);
    }

    void DestroyEntries() noexcept {
        if constexpr (!std::is_trivially_destructible_v<Entry>) {
            for (Position at = _first; at != None; at = _slots[at].Next)
                std::destroy_at(&_slots[at].Content);
        }
    }

    std::unique_ptr<Slot[]> _slots;
    HashIndex _index;
    Position _capacity = 0;
    Position _used = 0;  // slots that have been in use since the last clear
    Position _count = 0;
    Position _first = None;
    Position _last = None;
    Position _free = None;
};

}  // namespace Ovrin
