#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/database/IDatabaseService.h"
#include "serialization/records/Record.h"

namespace Havrel {

/// A design database for tests: holds what it is given, in that order.
class RecordsInMemory final : public IDatabaseService {
public:
    /// Makes a record under the uid, to be filled by the test.
    template <std::derived_from<BaseData> T>
    T& Add(std::string uid) {
        auto record = std::make_shared<T>();
        record->Uid = std::move(uid);
        _records.push_back(record);
        return *record;
    }

private:
    std::shared_ptr<const BaseData> Find(std::string_view uid) const override {
        const auto found = std::ranges::find(_records, uid, [](const auto& record) { return *record->Uid; });
        return found == _records.end() ? nullptr : *found;
    }
    std::shared_ptr<const Records> FindAll(const std::type_info&,
                                           bool (*isOfType)(const BaseData&)) const override {
        const auto found = std::make_shared<Records>();
        for (const auto& record : _records) {
            if (isOfType(*record)) found->push_back(record);
        }
        return found;
    }

    std::vector<std::shared_ptr<BaseData>> _records;
};

}  // namespace Havrel
