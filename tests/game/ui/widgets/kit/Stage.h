#pragma once

#include <map>
#include <typeindex>

#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "runtime-kit/injection/IServiceProvider.h"
#include "tests/client-kit/kit/ClientLoop.h"
#include "tests/engine/kit/Driver.h"

namespace Havrel {

/// A screen without the game behind it, to try views and widgets on: it has the hook, the sample texts,
/// design records and bundles, and somebody to touch it. An error that is logged and not taken fails the
/// test.
class Stage : public Trackable, public IServiceProvider, public ClientLoop {
public:
    Stage();
    ~Stage() override;

    /// For `RootServices` and for injection.
    template <class T>
    void Provide(T* service) {
        _services[typeid(T)] = Ref<T>(service).template As<Trackable>();
    }
    Ref<Trackable> GetService(const std::type_info& type) override;

    /// A clone of its template, injected and laid out: a view by itself, a widget on `Page()`.
    template <class T>
    T& Show() {
        return *Show(*TemplateOf<T>()->GetGameObject()).template GetComponent<T>();
    }
    GameObject& Show(const GameObject& original);

    /// Builds a screen on the spot, as a template, and shows a clone.
    GameObject& Show(const std::function<void(const Node::Box& ui)>& build);

    /// The column of an empty screen.
    RectTransform& Page();

    /// The errors so far, which then don't fail the test.
    std::vector<std::string> TakeErrors();

    Driver Player{Frames};

private:
    std::map<std::type_index, Ref<Trackable>> _services;
    Ref<RectTransform> _page;
};

}  // namespace Havrel
