/*
 * Handles maps whose key type is known at compile time but whose item type isn't. Items are
 * reached as `void` pointers through the `Access` functions and passed to the item's `ValueType`.
 * Writing, comparing and hashing go through the private `Visit`, which lets a capturing lambda run
 * over the pairs. Neither equality nor the hash depends on the order of the pairs.
 */
#pragma once

#include <cstddef>
#include <utility>

#include "serialization/equality/HashCode.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"
#include "serialization/values/ValueType.h"

namespace Ovrin {

/// Maps with keys of one type: an `OrderedDictionary`.
template <class Key>
class MapValueType final : public ValueType {
public:
    using Visitor = void (*)(const void* state, const Key& key, const void* item);
    struct Access {
        std::size_t (*Count)(const void* map);
        void (*Visit)(const void* map, Visitor visitor, const void* state);
        const void* (*Find)(const void* map, const Key& key);
        void (*Clear)(void* map);
        void* (*Add)(void* map, Key&& key);  // the new item, under its key
    };

    constexpr MapValueType(const ValueType& key, const ValueType& item, Access access)
        : _key(key), _item(item), _access(access) {}

    void Read(ITokenizerReader& reader, void* value) const override {
        // Entries that the map held before would otherwise stay among those read.
        _access.Clear(value);
        reader.BeginReadMap();
        for (MapItemType type; reader.MoveToNextMapItem(type);) {
            // A new key for each pair, as the previous one has been moved into the map.
            Key key{};
            _key.Read(reader, &key);
            void* item = _access.Add(value, std::move(key));
            // A pair is two map items, so this moves from the key to its value; the loop's own
            // call then looks for the next key.
            reader.MoveToNextMapItem(type);
            _item.Read(reader, item);
        }
        reader.EndReadMap();
    }

    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override {
        // The size counts pairs, though two map items are written for each.
        writer.BeginWriteMap(_access.Count(value));
        Visit(value, [&](const Key& key, const void* item) {
            writer.BeginWriteMapItem(MapItemType::Key);
            _key.Write(context, writer, &key);
            writer.EndWriteMapItem();
            writer.BeginWriteMapItem(MapItemType::Value);
            _item.Write(context, writer, item);
            writer.EndWriteMapItem();
        });
        writer.EndWriteMap();
    }

    bool Equals(const void* left, const void* right) const override {
        // Needed because only the left keys are looked up: {a: 1} would otherwise equal {a: 1, b:
        // 2}.
        if (_access.Count(left) != _access.Count(right)) return false;
        bool areEqual = true;
        Visit(left, [&](const Key& key, const void* item) {
            // A visit can't be stopped early. After the first difference `other` stays null, so
            // the result remains false and nothing more is looked up or compared.
            const void* other = areEqual ? _access.Find(right, key) : nullptr;
            areEqual = other && _item.Equals(item, other);
        });
        return areEqual;
    }

    std::int32_t GetHashCode(const void* value) const override {
        std::int32_t hash = 0;
        Visit(value, [&](const Key& key, const void* item) {
            // XOR gives the same result in any order, as `Equals` requires: 5 ^ 9 and 9 ^ 5 are
            // both 12. An empty map hashes to 0.
            hash ^= HashCode::Combine(_key.GetHashCode(&key), _item.GetHashCode(item));
        });
        return hash;
    }

    bool IsContainer() const override { return true; }
    bool IsEmpty(const void* value) const override { return _access.Count(value) == 0; }
    const ValueType* Item() const override { return &_item; }

private:
    template <class Action>
    void Visit(const void* map, const Action& action) const {
        // A `Visitor` is a plain function pointer and can't hold captures, so the action's address
        // travels as `state` and is cast back inside. The action may be gone after this call, so
        // the access function must not keep that pointer.
        _access.Visit(
            map,
            [](const void* state, const Key& key, const void* item) {
                (*static_cast<const Action*>(state))(key, item);
            },
            &action);
    }

    // Both are held by reference and have to outlive this object.
    const ValueType& _key;
    const ValueType& _item;
    Access _access;
};

}  // namespace Ovrin
