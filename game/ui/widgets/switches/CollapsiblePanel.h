#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class HvSoundController;

/// A header that opens and closes what lies below it.
class CollapsiblePanel : public Component, public IInjectableComponent {
public:
    /// A card with the parts "HeaderContent", "Expanded" and "Collapsed", for the template to fill.
    static void Build(Builder<CollapsiblePanel>& ui);

    /// How it is whenever it has been enabled.
    bool OpenByDefault = true;
    bool IsOpen = true;
    Event<> StateChanged;

    void OpenClosePanel(bool open);
    void HeaderButtonPressed();
    void CollapsedPanelButtonPressed();
    void CollapsePanel();

    void Inject(IServiceProvider& services) override;
    void OnEnabled() override { OpenClosePanel(OpenByDefault); }

protected:
    virtual void OnPanelOpenClosed(bool /*opened*/) {}

private:
    /// What has opened may lie below the list's edge.
    void BringIntoView() const;

    Wired<GameObject> _expandedPanel;
    Wired<GameObject> _collapsedPanel;
    Wired<GameObject> _expandedArrow;
    Wired<GameObject> _collapsedArrow;
    Ref<HvSoundController> _soundController;
};

}  // namespace Havrel
