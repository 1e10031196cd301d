#pragma once

#include <any>
#include <initializer_list>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "core/Namespaces.h"

namespace Brannoc {

/// The program's catalogue of types by what they are marked as: services, messages and so on. A marker is any
/// value that says which type it marks and what there is to know of it. Each module has one function that
/// registers its types, and start-up calls these functions in a fixed order, before anybody asks:
///
///     void RegisterGuildTypes(Reflector& types) {
///         types.Register<ServiceDefinition>({
///             Service<GuildManager>().As<IGuildManager>().Needs<IConnectivity>(),
///         });
///     }
class Reflector {
public:
    /// The one that the program uses.
    static Reflector& Instance();

    template <class Marker>
    void Register(std::initializer_list<Marker> types) {
        auto& known = Known<Marker>();
        known.insert(known.end(), types);
    }

    /// Every type with such a marker, in order of registration.
    template <class Marker>
    const std::vector<Marker>& GetInterestingTypes() const {
        static const std::vector<Marker> none;
        const auto found = _types.find(typeid(Marker));
        return found == _types.end() ? none : *std::any_cast<std::vector<Marker>>(&found->second);
    }

private:
    template <class Marker>
    std::vector<Marker>& Known() {
        std::any& known = _types[typeid(Marker)];
        if (!known.has_value()) known.emplace<std::vector<Marker>>();
        return *std::any_cast<std::vector<Marker>>(&known);
    }

    std::unordered_map<std::type_index, std::any> _types;
};

}  // namespace Brannoc
