#include "serialization/records/RecordFactory.h"

#include <new>
#include <utility>

#include "serialization/records/Record.h"

namespace Ovrin {
namespace {

/// Owns the record that stands behind it in memory.
class RecordOwner {
public:
    /// `memory` comes by reference since it is set later than it is passed: when the block is allocated.
    RecordOwner(const RecordFactory& factory, void* const& memory) : _record(factory.Construct(memory)) {}
    RecordOwner(const RecordOwner&) = delete;
    RecordOwner& operator=(const RecordOwner&) = delete;
    ~RecordOwner() { _record->~Record(); }

    Record* Get() const noexcept { return _record; }

private:
    Record* _record;
};

/// Adds room for the record to each block, and tells where that is.
template <class T>
struct RoomyAllocator {
    using value_type = T;

    RoomyAllocator(std::size_t room, void** place) noexcept : Room(room), Place(place) {}
    template <class U>
    RoomyAllocator(const RoomyAllocator<U>& other) noexcept : Room(other.Room), Place(other.Place) {}

    T* allocate(std::size_t count) {
        constexpr std::size_t alignment = __STDCPP_DEFAULT_NEW_ALIGNMENT__;
        const std::size_t size = (count * sizeof(T) + alignment - 1) / alignment * alignment;
        auto* block = static_cast<std::byte*>(::operator new(size + Room));
        *Place = block + size;
        return reinterpret_cast<T*>(block);
    }
    void deallocate(T* block, std::size_t) noexcept { ::operator delete(block); }

    friend bool operator==(const RoomyAllocator&, const RoomyAllocator&) noexcept { return true; }

    std::size_t Room;
    void** Place;
};

}  // namespace

std::shared_ptr<Record> RecordFactory::MakeShared() const {
    void* memory = nullptr;
    auto owner = std::allocate_shared<RecordOwner>(RoomyAllocator<RecordOwner>(Size, &memory), *this, memory);
    Record* record = owner->Get();
    return {std::move(owner), record};
}

}  // namespace Ovrin
