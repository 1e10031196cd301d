#pragma once

#include <string>

#include "core/Namespaces.h"

namespace OvrinNet {

struct AddressInformation {
    std::string Hostname;
    int Port = 0;

    bool IsValid() const noexcept { return !Hostname.empty() && Port >= 1 && Port <= 65'535; }

    /// As the root of a web service; empty when it isn't valid.
    std::string ToString() const {
        return IsValid() ? "https://" + Hostname + ':' + std::to_string(Port) : "";
    }

    friend bool operator==(const AddressInformation&, const AddressInformation&) = default;
};

}  // namespace OvrinNet
