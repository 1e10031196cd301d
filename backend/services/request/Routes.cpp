/*
 * Finds a route's ServiceType from its position in a list.
 */
#include "backend/services/request/Routes.h"

#include <algorithm>

#include "core/errors/Errors.h"

namespace OvrinNet::WebServices {

ServiceType ServiceTypeOf(const Route& route) {
    constexpr std::array routes{&Routes::OutsideServices, &Routes::Matchmaking, &Routes::Geoloc,
                                &Routes::Plinzo, &Routes::Status};
    // Compares addresses, so a copy of a route is refused. Geoloc is found at index 2, which is
    // ServiceType::Geoloc.
    const auto found = std::ranges::find(routes, &route);
    if (found == routes.end()) throw ArgumentOutOfRangeException("route");
    return static_cast<ServiceType>(found - routes.begin());
}

}  // namespace OvrinNet::WebServices
