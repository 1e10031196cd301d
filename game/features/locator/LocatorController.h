/*
 * Declares the context behind the locator screen, built from the request that opened it. The query
 * is const, so the header, the searches and the buttons refer to the same resource for as long as
 * the context lives. FetchInfo fills the view by way of the methods that add panels; the button
 * handlers answer the player afterwards, and Redraw brings the screen up to date.
 */
#pragma once

#include "core/tasks/Task.h"
#include "data/LocatorPanelType.h"
#include "data/time/TimerData.h"
#include "game/features/locator/LocatorSearch.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

class LocatorView;

/// One lookup, while its screen is open.
class LocatorController final : public Context {
public:
    LocatorController(Context& home, const ScreenRequest& request) : Context(home), _query(request.Locator) {}

    Routine LoadContext() override;

private:
    void OnContextDispose() override;
    const std::string& ItemUid() const;
    void UpdateHeader();
    void ShowGearHeader();
    void Redraw();

    Routine FetchInfo();
    // Each searches, adds a panel for all that it finds, and tells whether there was any.
    bool AddPanels(LocatorPanelType type);
    bool AddCampaignMissionsPanels();
    bool AddChoiceMissionsPanels();
    bool AddQuestsPanels();
    bool AddShopOffersPanels();
    bool AddShopBundlesPanels();
    bool AddEventPanels(std::span<const std::shared_ptr<HubEventModel>> events, HomeScreen screen);
    bool AddBattlePassPanel();
    // Shared by offers and bundles; only a bundle can come with a schedule.
    void AddOfferPanel(std::shared_ptr<BaseSaleModel> offer, const std::optional<TimerData>& schedule);

    void OnBattleButtonPressed(LocatedMission mission);
    void OnAutoWinPressed(LocatedMission mission);
    void OnConfirmAutoWin(const LocatedMission& mission, int amount);
    void OnRefreshWinsPressed(LocatedMission mission);
    void OnChoiceMissionGoPressed(const ChoiceNodeModel& node);
    Task<> BuyOffer(std::shared_ptr<BaseSaleModel> offer);
    Handler<> WayTo(ScreenRequest request);
    void Leave();

    const LocatorQuery _query;
    // Set by LoadContext; nothing that draws may run before.
    Ref<LocatorView> _view;
    /// That of the panel.
    LocatedMission _autoWinMission;
    // Stays false unless a battle is started from here.
    bool _hasHiddenScene = false;
};

}  // namespace Havrel
