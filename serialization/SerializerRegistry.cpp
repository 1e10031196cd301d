#include "serialization/SerializerRegistry.h"

#include <fmt/format.h>
#include <vector>

#include "core/errors/Errors.h"
#include "serialization/records/RecordType.h"
#include "serialization/types/TirroChange.h"
#include "serialization/types/TirroKind.h"
#include "serialization/types/TirroVoid.h"
#include "serialization/values/PlainTypes.h"
#include "support/collections/OrderedDictionary.h"

namespace Ovrin {
namespace {

struct Registry {
    std::vector<const TypeDescriptor*> Types;
    OrderedDictionary<std::uint32_t, const TypeDescriptor*> ById;
    OrderedDictionary<std::string, const TypeDescriptor*> ByTag;

    Registry() {
        for (const TypeDescriptor& type : PlainTypes)
            Add(type);
        for (const TypeDescriptor* type :
             {&TirroVoid::WireType, &TirroChange::WireType, &TirroKind::WireType})
            Add(*type);
    }

    static std::uint32_t Pack(std::uint16_t prefixId, std::uint16_t id) {
        return static_cast<std::uint32_t>(prefixId) << 16 | id;
    }

    void Add(const TypeDescriptor& type) {
        if (const auto* known = ById.Find(Pack(type.PrefixId, type.Id)); known && *known == &type) return;
        ById.Add(Pack(type.PrefixId, type.Id), &type);
        ByTag.Add(type.Tag(), &type);
        Types.push_back(&type);
    }
};

Registry& Instance() {
    static auto& registry = *new Registry;
    return registry;
}

}  // namespace

void SerializerRegistry::Add(std::span<const TypeDescriptor* const> types) {
    for (const TypeDescriptor* type : types)
        Instance().Add(*type);
}

std::span<const TypeDescriptor* const> SerializerRegistry::Types() { return Instance().Types; }

const TypeDescriptor& SerializerRegistry::Get(std::uint16_t prefixId, std::uint16_t id) {
    if (const auto* type = Instance().ById.Find(Registry::Pack(prefixId, id))) return **type;
    throw KeyNotFoundException(fmt::format("Cannot get serializer for ID {}:{}.", prefixId, id));
}

const TypeDescriptor& SerializerRegistry::Get(std::string_view tag) {
    if (const auto* type = Instance().ByTag.Find(tag)) return **type;
    throw KeyNotFoundException(fmt::format("Cannot get serializer for key \"{}\".", tag));
}

}  // namespace Ovrin
