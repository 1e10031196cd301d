#pragma once

#include <memory>

#include "core/events/Event.h"
#include "data/TutorialViewEnum.h"
#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

/// Starts a tutorial when its turn among the home screen's popups has come: where its step is about, with
/// nothing over that, and after a new level and a chapter that opens. It holds the others back until the
/// tutorial has ended.
class FtueGameNotice final : public IGameNotice {
public:
    struct Kind;

    /// Null for a type that is no tutorial's.
    static std::shared_ptr<FtueGameNotice> Create(GameNoticeType type, TutorialViewEnum place,
                                                  Handler<> handOver);
    FtueGameNotice(const Kind& kind, TutorialViewEnum place, Handler<> handOver)
        : _kind(kind), _place(place), _handOver(std::move(handOver)) {}

    GameNoticeType NoticeType() const override;
    GameNoticeLocation Location() const override;
    GameNoticePriority Priority() const override;
    bool ShowDuringFtue() const override { return true; }
    bool ShouldShow(AHomeContext& home, GameNoticeManager& manager) override;
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;

private:
    const Kind& _kind;
    const TutorialViewEnum _place;
    Handler<> _handOver;
};

}  // namespace Havrel
