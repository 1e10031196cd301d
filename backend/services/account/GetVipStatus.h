#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct VipBody : NoFields {};

struct VipResponse {
    bool VIP = false;

    FieldTable Fields() { return {{"VIP", VIP}}; }
};

/// Whether the player is a very important one.
using GetVipStatus = Get<"vip", VipBody, VipResponse>;

}  // namespace OvrinNet::WebServices
