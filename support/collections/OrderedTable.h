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

/// What `OrderedDictionary` and `OrderedSet` share: entries that stand side by side in the order in which
/// they were added, each found by its key. A handful is searched one by one; from there on a hash index leads
/// to them.
///
/// Adding may move the entries, as in a vector. Removing one leaves a gap and all others in place, so entries
/// may be removed while walking, the current one, too.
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
            _position = _table->NextFrom(_position + 1);
            return *this;
        }
        Iterator operator++(int) noexcept {
            const Iterator before = *this;
            ++*this;
            return before;
        }
        Iterator& operator--() noexcept {
            if (_position == None) _position = _table->_end;
            do {
                --_position;
            } while (!_table->_slots[_position].IsInUse);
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

    iterator begin() noexcept { return {this, NextFrom(_first)}; }
    iterator end() noexcept { return {this, None}; }
    const_iterator begin() const noexcept { return {this, NextFrom(_first)}; }
    const_iterator end() const noexcept { return {this, None}; }

    std::size_t size() const noexcept { return _count; }
    bool empty() const noexcept { return _count == 0; }
    std::size_t capacity() const noexcept { return _capacity; }

    /// Makes room for so many entries in all.
    void reserve(std::size_t count) {
        if (count > _capacity) Grow(count);
    }

    /// The memory stays, for the next entries.
    void clear() noexcept {
        DestroyEntries();
        _index.Clear();
        _first = _end = _count = 0;
    }

    void swap(OrderedTable& other) noexcept {
        std::swap(_slots, other._slots);
        std::swap(_index, other._index);
        std::swap(_capacity, other._capacity);
        std::swap(_first, other._first);
        std::swap(_end, other._end);
        std::swap(_count, other._count);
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
        RemoveAt(entry._position);
        return {this, NextFrom(entry._position + 1)};
    }

    /// Removes every entry that the predicate accepts, and returns how many those were.
    template <class Predicate>
    std::size_t RemoveWhere(Predicate isUnwanted) {
        const std::size_t before = _count;
        for (Position at = NextFrom(_first); at != None; at = NextFrom(at + 1)) {
            if (isUnwanted(std::as_const(_slots[at].Content))) RemoveAt(at);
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
        for (Position at = _first; at < _end; ++at) {
            if (_slots[at].IsInUse && isRight(at)) return at;
        }
        return None;
    }

    /// Adds an entry whose key isn't there yet.
    template <class... Args>
    Entry& Append(std::in_place_t, Args&&... args) {
        if (_end == _capacity) MakeRoom();
        const Position position = _end;
        Slot& slot = _slots[position];
        std::construct_at(&slot.Content, std::forward<Args>(args)...);
        slot.IsInUse = true;
        ++_end;
        ++_count;
        if (_index.IsOff() ? _end > Handful : !_index.HasRoomFor(_count)) {
            Reindex();
        } else if (!_index.IsOff()) {
            _index.Add(HashAt(position), position);
        }
        return slot.Content;
    }

private:
    /// How many entries are searched one by one.
    static constexpr Position Handful = 8;

    struct Slot {
        Slot() noexcept {}
        ~Slot() {}
        union {
            Entry Content;
        };
        bool IsInUse;
    };

    void Append(const OrderedTable& other) {
        reserve(other._count);
        for (const Entry& entry : other)
            Append(std::in_place, entry);
    }

    Position NextFrom(Position position) const noexcept {
        while (position < _end && !_slots[position].IsInUse)
            ++position;
        return position < _end ? position : None;
    }

    std::size_t HashAt(Position position) const {
        return Comparer::Hash(Traits::KeyOf(_slots[position].Content));
    }

    void Reindex() {
        // A table that is filled again is likely to fill the room that it has grown before.
        _index.Restart(std::min<std::size_t>(_capacity, std::size_t{_count} * 8));
        for (Position at = NextFrom(_first); at != None; at = NextFrom(at + 1))
            _index.Add(HashAt(at), at);
    }

    void RemoveAt(Position position) {
        if (!_index.IsOff()) _index.Remove(HashAt(position), position);
        _slots[position].IsInUse = false;
        --_count;
        // No gaps at either end: the first and the last entry are always at hand.
        while (_first < _end && !_slots[_first].IsInUse)
            ++_first;
        while (_first < _end && !_slots[_end - 1].IsInUse)
            --_end;
        if (_count == 0) _first = _end = 0;
        std::destroy_at(&_slots[position].Content);
    }

    void MakeRoom() {
        if (_count > _capacity / 2 || _capacity == 0) {
            Grow(std::max<std::size_t>(4, std::size_t{_capacity} * 2));
        } else {
            CloseGaps(_slots.get());
            if (!_index.IsOff()) Reindex();
        }
    }

    void Grow(std::size_t capacity) {
        auto slots = std::make_unique_for_overwrite<Slot[]>(capacity);
        const bool hadGaps = _count != _end;
        CloseGaps(slots.get());
        _slots = std::move(slots);
        _capacity = static_cast<Position>(capacity);
        if (hadGaps && !_index.IsOff()) Reindex();
    }

    /// Moves all entries to the front of the given slots.
    void CloseGaps(Slot* slots) {
        Position to = 0;
        for (Position at = NextFrom(_first); at != None; at = NextFrom(at + 1), ++to) {
            if (&slots[to] == &_slots[at]) continue;
            Traits::Move(&slots[to].Content, _slots[at].Content);
            std::destroy_at(&_slots[at].Content);
            slots[to].IsInUse = true;
        }
        _first = 0;
        _end = to;
    }

    void DestroyEntries() noexcept {
        if constexpr (!std::is_trivially_destructible_v<Entry>) {
            for (Position at = NextFrom(_first); at != None; at = NextFrom(at + 1))
                std::destroy_at(&_slots[at].Content);
        }
    }

    std::unique_ptr<Slot[]> _slots;
    HashIndex _index;
    Position _capacity = 0;
    Position _first = 0;
    Position _end = 0;
    Position _count = 0;
};

}  // namespace Ovrin
