/*
 * Connects the group bonus popup with whoever opened it. OnShow fetches the abilities, subscribes
 * to the view's events and then fills the view. A tapped member and the close button both go
 * through OnClosePressed, and OnClose resets the view.
 */
#include "game/ui/teams/group-bonuses/GroupBonusPopupHandler.h"

#include "client-kit/navigation/PopupHandlerBase.h"
#include "data/AbilityData.h"
#include "data/GroupBonusData.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/navigation/NavigationManager.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

namespace {

class GroupBonusPopupHandler final : public PopupHandlerBase<GroupBonusPopupView> {
public:
    explicit GroupBonusPopupHandler(GroupBonusPopupInfo info) : _info(std::move(info)) {}

    bool CanBackOut() const override { return true; }

    void OnShow() override {
        std::vector<std::shared_ptr<const AbilityData>> abilities;
        // Keeps the order in which the bonus lists its abilities. GroupBonusData must be set, as
        // it is read here without a check.
        for (const DataReference& ability : _info.GroupBonusData->Abilities)
            abilities.push_back(
                GetNeededData<AbilityData>(ability, *RootServices::TryGet<IDatabaseService>()));
        PopupView()->CharacterSelected += Bind<&GroupBonusPopupHandler::OnCharacterSelected>(this);
        PopupView()->ClosePressed += Bind<&GroupBonusPopupHandler::OnClosePressed>(this);
        PopupView()->Show(*_info.GroupBonusData, abilities, _info.EntryPoint, _info.CharactersRecruited,
                          _info.CharactersInTeam);
        PopupHandler::OnShow();
    }

    // Reset also clears the view's events, so the methods bound in OnShow don't stay subscribed
    // after the popup has closed.
    void OnClose() override { PopupView()->Reset(); }

private:
    void OnCharacterSelected(const std::string& uid) {
        // The popup may let go of its handler as it closes.
        const Handler<std::string> selected = std::exchange(_info.CharacterSelected, {});
        // The stored callback is already empty here, so a second tap while the popup closes calls
        // nothing.
        OnClosePressed();
        if (selected) selected(uid);
    }

    void OnClosePressed() {
        // The first call finds false, leaves true behind and closes. A later one finds true and
        // does nothing.
        if (!std::exchange(_isClosing, true)) Close();
    }

    GroupBonusPopupInfo _info;
    bool _isClosing = false;
};

}  // namespace

void ShowGroupBonusPopup(NavigationManager& navigation, GroupBonusPopupInfo info,
                         Ref<IServiceProvider> injector) {
    navigation.ShowPopup<GroupBonusPopupHandler>(std::move(injector), std::move(info));
}

}  // namespace Havrel
