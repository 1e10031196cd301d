#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "tools/schema/Declarations.h"
#include "tools/schema/Types.h"

namespace Schema {

/// All schema files together, with look-ups by name.
class Model {
public:
    /// Reports names that are taken twice.
    Model(const std::vector<File>& files, Errors& errors, Dialect dialect = Dialect::Data);

    bool Is(Dialect dialect) const { return _dialect == dialect; }

    const BuiltInType* FindBuiltIn(std::string_view name) const {
        return Schema::FindBuiltIn(name, _dialect);
    }
    const Record* FindRecord(std::string_view name) const;
    const Enumeration* FindEnumeration(std::string_view name) const;

    /// The record's own fields after those of its bases: the order in which they are written.
    std::vector<const Field*> AllFields(const Record& record) const;
    /// Whether `record` is `base` or stands below it.
    bool IsA(const Record& record, std::string_view base) const;
    bool IsMutable(const Record& record) const;
    bool ComparesByIdentity(const Record& record) const;

    const std::vector<File>& Files() const { return _files; }

private:
    template <class T>
    void Enter(const T& declaration, std::unordered_map<std::string_view, const T*>& table, Errors& errors);

    const std::vector<File>& _files;
    const Dialect _dialect;
    std::unordered_map<std::string_view, const Record*> _records;
    std::unordered_map<std::string_view, const Enumeration*> _enumerations;
    std::unordered_map<std::string_view, Place> _places;
};

}  // namespace Schema
