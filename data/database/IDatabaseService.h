#pragma once

#include <concepts>
#include <memory>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"
#include "core/life/Trackable.h"
#include "data/BaseData.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

struct IConfigData;

/// The design records that are loaded. Any thread may ask. Records never change, and whoever holds one keeps
/// it.
class IDatabaseService : public Trackable {
public:
    /// None for an empty uid. A uid that no record has, or one of another type, is reported, and none as
    /// well.
    template <std::derived_from<BaseData> T>
    std::shared_ptr<const T> Get(std::string_view uid) const {
        if (uid.empty()) return nullptr;
        auto record = Find(uid);
        if (const T* asked = RecordCast<T>(record.get())) return {std::move(record), asked};
        ReportMissing(uid, record.get(), typeid(T));
        return nullptr;
    }

    /// All records of that class, or of those below it, in the order of the design data.
    template <std::derived_from<BaseData> T>
    std::vector<std::shared_ptr<const T>> GetAll() const {
        const auto found = FindAll(typeid(T), &Is<T, BaseData>);
        std::vector<std::shared_ptr<const T>> records;
        records.reserve(found->size());
        for (const auto& record : *found)
            records.push_back(std::static_pointer_cast<const T>(record));
        return records;
    }

    /// The one record of a class that exists once.
    template <std::derived_from<BaseData> T>
    requires std::derived_from<T, IConfigData> std::shared_ptr<const T> GetConfig()
    const {
        const auto found = FindAll(typeid(T), &Is<T, BaseData>);
        if (found->empty()) throw IndexOutOfRangeException();
        return std::static_pointer_cast<const T>(found->front());
    }

protected:
    using Records = std::vector<std::shared_ptr<const BaseData>>;

    /// Null when no record has the uid.
    virtual std::shared_ptr<const BaseData> Find(std::string_view uid) const = 0;
    /// The records for which `isOfType` holds; `type` names the class, to remember the answer by. Battles ask
    /// for configurations all the time: an answer that is remembered costs them nothing.
    virtual std::shared_ptr<const Records> FindAll(const std::type_info& type,
                                                   bool (*isOfType)(const BaseData&)) const = 0;

private:
    static void ReportMissing(std::string_view uid, const BaseData* found, const std::type_info& asked);
};

}  // namespace Havrel
