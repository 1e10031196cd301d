#pragma once

#include <memory>

#include "core/events/Event.h"
#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

/// Starts a tutorial when its turn among the home screen's popups has come, and holds the others back until
/// the tutorial has ended.
class FtueGameNotice final : public IGameNotice {
public:
    struct Kind;

    /// Null for a type that is no tutorial's.
    static std::shared_ptr<FtueGameNotice> Create(GameNoticeType type, Handler<> handOver);
    FtueGameNotice(const Kind& kind, Handler<> handOver) : _kind(kind), _handOver(std::move(handOver)) {}

    GameNoticeType NoticeType() const override;
    GameNoticeLocation Location() const override;
    GameNoticePriority Priority() const override;
    bool ShowDuringFtue() const override { return true; }
    bool ShouldShow(AHomeContext& home, GameNoticeManager& manager) override;
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;

private:
    const Kind& _kind;
    Handler<> _handOver;
};

}  // namespace Havrel
