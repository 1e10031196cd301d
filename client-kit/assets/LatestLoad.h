#pragma once

#include <memory>
#include <string>
#include <type_traits>

#include "client-kit/assets/BundledReference.h"

namespace Brannoc {

/// A member that delivers only the newest of its owner's loads, and nothing once the owner is gone. It
/// cancels none, as others may share them. A clone's begins anew.
///
///     _load.Start(this, sprite, [this](const AssetPtr<Sprite>& loaded) { _image->SetSprite(loaded); });
class LatestLoad {
public:
    LatestLoad() noexcept = default;
    LatestLoad(const LatestLoad&) noexcept {}
    LatestLoad& operator=(const LatestLoad&) = delete;

    /// Delivers at once what is loaded already. A load that fails or is cancelled delivers nothing: an empty
    /// pointer.
    template <class T>
    void Start(const Trackable* owner, const BundledReference<T>& reference, auto deliver) {
        Start(owner, reference.Load(), std::move(deliver));
    }

    template <class Payload, class Deliver>
    void Start(const Trackable* owner, const std::shared_ptr<Promise<Payload>>& load, Deliver deliver) {
        _pending = std::make_shared<bool>(true);
        const auto settle = [pending = std::weak_ptr(_pending),
                             deliver = std::move(deliver)](const Payload& loaded) {
            const auto isPending = pending.lock();
            if (isPending && std::exchange(*isPending, false)) deliver(loaded);
        };
        const auto giveUp = [settle](const auto&...) { settle(Payload()); };
        load->AddFulfilled({owner, settle})->AddFailed({owner, giveUp})->AddCancelled({owner, giveUp});
    }

    bool IsPending() const noexcept { return _pending && *_pending; }
    /// What is on its way won't be delivered.
    void Drop() noexcept { _pending = nullptr; }

private:
    std::shared_ptr<bool> _pending;
};

}  // namespace Brannoc
