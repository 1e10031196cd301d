#include "support/pools/Pooled.h"

namespace Ovrin {
namespace {

thread_local Detail::IdleList* latestIdleList = nullptr;

}  // namespace

Detail::IdleList::IdleList() noexcept : _earlier(std::exchange(latestIdleList, this)) {}

// What is thread-local ends in the reverse of the order in which it began.
Detail::IdleList::~IdleList() { latestIdleList = _earlier; }

void ClearAllPools() {
    for (Detail::IdleList* list = latestIdleList; list; list = list->_earlier)
        list->Clear();
}

}  // namespace Ovrin
