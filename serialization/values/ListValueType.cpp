/*
 * Handles a list without knowing its element type: the access functions reach the storage, and the
 * item's `ValueType` deals with what is in it. Writing, comparing and hashing walk the items by
 * address, while reading clears the list and appends to it.
 */
#include "serialization/values/ListValueType.h"

#include "serialization/equality/HashCode.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"

namespace Ovrin {
namespace {

// Steps by bytes, as the item's type is unknown here: with a size of 8, the third item starts 16
// bytes after the first.
const void* Next(const void* item, std::size_t size) noexcept {
    return static_cast<const std::byte*>(item) + size;
}

}  // namespace

void ListValueType::Read(ITokenizerReader& reader, void* value) const {
    // Without this, the items read would be added to those the list already held.
    _access.Clear(value);
    reader.BeginReadCollection();
    // The address that `Add` returns is used before the next `Add`, which may move the items of a
    // vector.
    while (reader.MoveToNextCollectionItem())
        _item.Read(reader, _access.Add(value));
    reader.EndReadCollection();
}

void ListValueType::Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const {
    auto [item, count] = _access.Get(value);
    writer.BeginWriteCollection(count);
    for (; count > 0; --count, item = Next(item, _access.ItemSize)) {
        writer.BeginWriteCollectionItem();
        _item.Write(context, writer, item);
        writer.EndWriteCollectionItem();
    }
    writer.EndWriteCollection();
}

bool ListValueType::Equals(const void* left, const void* right) const {
    auto [item, count] = _access.Get(left);
    auto [other, otherCount] = _access.Get(right);
    // The loop below counts only the left items, so with a shorter right list it would run past
    // the end.
    if (count != otherCount) return false;
    for (; count > 0; --count, item = Next(item, _access.ItemSize), other = Next(other, _access.ItemSize))
        if (!_item.Equals(item, other)) return false;
    return true;
}

std::int32_t ListValueType::GetHashCode(const void* value) const {
    auto [item, count] = _access.Get(value);
    // An empty list hashes to 0, not to the seed.
    std::int32_t hash = count == 0 ? 0 : HashCode::Seed;
    for (; count > 0; --count, item = Next(item, _access.ItemSize))
        hash = HashCode::Combine(hash, _item.GetHashCode(item));
    return hash;
}

}  // namespace Ovrin
