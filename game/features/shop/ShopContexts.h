#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"

namespace Havrel {

class NavigationManager;
class ShopModel;
class ShopView;

/// One of the two shops while it is open.
class ShopContext : public Context, public ICommandExecutor {
public:
    /// Goes to the tab that its last opener has asked for.
    void ExecuteControllerCommands() override;

protected:
    explicit ShopContext(Context& home) : Context(home) {}

    void Open(ShopView& view);

private:
    virtual std::shared_ptr<ShopModel> CurrentModel() = 0;
};

/// A place of the bottom bar.
class ItemShopContext final : public ShopContext {
public:
    explicit ItemShopContext(Context& home) : ShopContext(home) {}

    static void Preload(NavigationManager& navigation);
    Routine LoadContext() override;
    void UpdateShopNotificationsAndViews();

private:
    std::shared_ptr<ShopModel> CurrentModel() override;
};

/// A screen over whatever the player was doing.
class OfferShopContext final : public ShopContext {
public:
    explicit OfferShopContext(Context& home) : ShopContext(home) {}

    static void Preload(NavigationManager& navigation);
    Routine LoadContext() override;
    /// "Back" then leads to the tab where the player was, as he may have come for the gems that it asks for.
    void ExecuteControllerCommands() override;

private:
    std::shared_ptr<ShopModel> CurrentModel() override;
    void Leave();
};

}  // namespace Havrel
