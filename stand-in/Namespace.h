#pragma once

#include "core/Namespaces.h"

// The servers speak in the client's own messages and records.
namespace StandIn {
using namespace Havrel;
using namespace OvrinNet;
}  // namespace StandIn
