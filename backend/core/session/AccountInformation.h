#pragma once

#include <cstdint>

#include "backend/core/session/MainAccountInformation.h"
#include "core/life/Ref.h"

namespace OvrinNet {

/// The account of the latest login to the game server. It stays when the connection ends.
class AccountInformation final : public NotifyPropertyChanged {
public:
    explicit AccountInformation(Ref<MainAccountInformation> main) : _main(std::move(main)) {}

    std::optional<std::int64_t> Identifier() const noexcept { return _identifier; }
    /// 0 before the first login.
    std::int64_t AccountId() const noexcept { return _identifier.value_or(0); }
    std::string IdentifierToString() const { return std::to_string(AccountId()); }

    void Update(std::optional<std::int64_t> identifier) {
        SetProperty(_identifier, identifier, "Identifier");
        _main->Update(Backend::Tirro1, identifier ? std::optional(IdentifierToString()) : std::nullopt);
    }

private:
    const Ref<MainAccountInformation> _main;
    std::optional<std::int64_t> _identifier;
};

}  // namespace OvrinNet
