/*
 * Keeps the records by uid, and builds the list for a type when it is first asked for; each new
 * record drops these lists, which might lack it or hold the one it replaced.
 */
#include "content/reader/DesignRecords.h"

namespace Havrel {

void DesignRecords::Set(std::shared_ptr<const BaseData> record) {
    const std::string uid = record->Uid.value();
    _records.Set(uid, std::move(record));
    _byType.clear();
}

std::shared_ptr<const BaseData> DesignRecords::Find(std::string_view uid) const {
    return _records.TryGet(uid).value_or(nullptr);
}

std::shared_ptr<const DesignRecords::Records> DesignRecords::FindAll(
    const std::type_info& type, bool (*isOfType)(const BaseData&)) const {
    const std::lock_guard lock(_lock);
    auto& known = _byType[type];
    // An empty list is a result too: only a type not yet searched gives null.
    if (known) return known;
    Records found;
    for (const auto& [uid, record] : _records) {
        if (isOfType(*record)) found.push_back(record);
    }
    return known = std::make_shared<const Records>(std::move(found));
}

}  // namespace Havrel
