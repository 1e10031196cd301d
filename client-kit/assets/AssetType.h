#pragma once

#include <memory>
#include <string>

#include "core/errors/TypeName.h"
#include "engine/bundles/Asset.h"
#include "runtime-kit/hook/EnumeratorPromise.h"

namespace Brannoc {

/// A load of an asset of that class. It may be shared by all who ask for the asset: never cancel one.
template <class T>
using AssetPromise = Promise<AssetPtr<T>>;

/// What loading has to know of the class that is asked for.
struct AssetType {
    template <class T>
    static const AssetType& Of() {
        static const AssetType type{ShortTypeName(typeid(T)), TypeName<T>(), std::derived_from<T, Component>,
                                    [](const Asset& asset) {
                                        const AssetPtr<T> typed = asset.As<T>();
                                        return typed ? Yielded::Object(typed) : Yielded();
                                    },
                                    [](Routine load) -> std::shared_ptr<PromiseBase> {
                                        return EnumeratorPromise<AssetPtr<T>>::Start(std::move(load), true);
                                    }};
        return type;
    }

    std::string Name;
    std::string FullName;
    bool IsComponent;
    /// What a routine yields to fulfil its promise with the asset; nothing when that is of another class.
    Yielded (*AsResult)(const Asset& asset);
    /// Makes an `AssetPromise` of the routine.
    std::shared_ptr<PromiseBase> (*Start)(Routine load);
};

}  // namespace Brannoc
