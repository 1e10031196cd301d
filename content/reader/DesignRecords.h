#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "data/database/IDatabaseService.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// All design records in one place, as a server has them. Once they are added, any thread may ask.
class DesignRecords final : public IDatabaseService {
public:
    using Dictionary = OrderedDictionary<std::string, std::shared_ptr<const BaseData>>;

    /// Adds a record, or puts it in the place of the one with its uid.
    void Set(std::shared_ptr<const BaseData> record);

    /// By uid, in the order of their files.
    const Dictionary& All() const noexcept { return _records; }

private:
    std::shared_ptr<const BaseData> Find(std::string_view uid) const override;
    std::shared_ptr<const Records> FindAll(const std::type_info& type,
                                           bool (*isOfType)(const BaseData&)) const override;

    Dictionary _records;
    mutable std::mutex _lock;
    mutable std::unordered_map<std::type_index, std::shared_ptr<const Records>> _byType;
};

}  // namespace Havrel
