/*
 * Defines the web service routes, all under Tirro 1, and an enum that names them. The enum, its
 * texts and the array in ServiceTypeOf match by position alone, so a new service goes at the same
 * place in each.
 */
#pragma once

#include <array>

#include "backend/http/messages/Route.h"

namespace OvrinNet::WebServices {

namespace Routes {

inline constexpr Route OutsideServices(&FrameworkRoutes::Tirro1, "outsideservices", "OUTSIDESERVICES");
inline constexpr Route Matchmaking(&FrameworkRoutes::Tirro1, "matchmaking", "MATCHMAKING");
inline constexpr Route Geoloc(&FrameworkRoutes::Tirro1, "geoloc", "GEOLOC");
inline constexpr Route Plinzo(&FrameworkRoutes::Tirro1, "plinzo", "PLINZO");
inline constexpr Route Status(&FrameworkRoutes::Tirro1, "status", "STATUS");

}  // namespace Routes

enum class ServiceType { OutsideServices, Matchmaking, Geoloc, Plinzo, Status };

// In the order of the enumerators: Plinzo is 3, and so is the index of its text.
constexpr auto WireTexts(ServiceType) {
    return std::array{"OutsideServices", "Matchmaking", "Geoloc", "Plinzo", "Status"};
}

/// Refuses any route but those above.
ServiceType ServiceTypeOf(const Route& route);

}  // namespace OvrinNet::WebServices
