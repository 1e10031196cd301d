#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "serialization/loose/LooseValue.h"
#include "support/bytes/Guid.h"

namespace Havrel {

struct FimbrelEvent;

/// A class of live events, as the schedule names it.
struct EventKind {
    std::string_view TypeId;  // a GUID
    std::string_view Description;
    const std::type_info* Class;

    std::shared_ptr<FimbrelEvent> (*Read)(const LooseValue& payload);
    LooseValue (*Write)(const FimbrelEvent& event);
    bool (*ValidateRequiredFields)(const FimbrelEvent& event, std::string& error);

    static std::span<const EventKind> All();
    /// Null for one that this client doesn't know.
    static const EventKind* Find(const Guid& typeId);
    /// Fails for a class that isn't among them.
    static const EventKind& Of(const FimbrelEvent& event);
};

}  // namespace Havrel
