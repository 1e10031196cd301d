/*
 * Events are gathered until there are enough of them, one is urgent or a timer runs out, and are
 * then posted as one box. Control passes from SendEvent through QueueAvroEvent and
 * PrepareMessageBox to SendMessageBox, and the answer ends in OnAnswer or OnFailure. Both set the
 * network status, and its change to Up leads to CheckPendings, which posts the boxes still held by
 * the store. `_inFlight` keeps a box from being posted again while its answer is awaited.
 */
#include "sdk/analytics/upload/AnalyticsSender.h"

#include "sdk/common/logging/Logger.h"
#include "sdk/common/text/Digests.h"
#include "sdk/events/AppBackgrounded.h"
#include "sdk/events/Transaction.h"

namespace Talvera {
namespace {

constexpr Logger SenderLog("Talvera.AnalyticsSdk.AnalyticsSender");

void Cancel(std::optional<Future<>>& timer) {
    // Emptied as well as cancelled, because QueueAvroEvent takes an empty timer to mean that none
    // is running.
    if (const auto running = std::exchange(timer, std::nullopt)) running->Cancel();
}

/// Money shouldn't wait, and after the app has gone to the background there may be no more frames.
bool IsUrgent(const Events::RecordSchema& schema) {
    // Compares addresses, so a copy of one of these schemas would not count as urgent.
    return &schema == &Events::Transaction::Schema || &schema == &Events::AppBackgrounded::Schema;
}

void LogRefused(const AvroMessageBox& box) {
    // The bytes hold the player's identifiers, which don't belong in an ordinary log.
    SenderLog.Warn("Analytics bad request: box {} of {} bytes", box.Id, box.AvroBytes.size());
    // Asked first, so that the whole box is turned into text only if the line will be logged.
    if (SenderLog.IsLevelEnabled(LogLevel::Debug))
        SenderLog.Debug("Analytics bad request: {}", ByteArrayToString(box.AvroBytes));
}

}  // namespace

AnalyticsSender::AnalyticsSender(MemoryAnalyticsStore& store, IExecutor& executor, AnalyticsStatus& status,
                                 AnalyticsWebService webService, Batching batching)
    : _store(store),
      _executor(executor),
      _status(status),
      _webService(std::move(webService)),
      _batching(batching) {
    status.On(AnalyticsStatusType::Network) += {this, [this](const AnalyticsStatus& now) {
                                                    if (now.Network() == AnalyticsStatusNetwork::Up)
                                                        CheckPendings();
                                                }};
}

AnalyticsSender::~AnalyticsSender() {
    Cancel(_idleTimer);
    Cancel(_fullTimer);
}

void AnalyticsSender::SendEvent(const Events::RecordSchema& schema, std::vector<std::byte> bytes,
                                bool queue) {
    if (!queue)
        return SendMessageBox(
            _store.CreateBox({AvroMessage::Of(schema, std::move(bytes)).Message}, MaskIpAddress));
    try {
        QueueAvroEvent(schema, std::move(bytes));
    } catch (...) {
        SenderLog.Error(std::current_exception(), "An error occurred queuing a {} event", schema.Name);
    }
}

void AnalyticsSender::PrepareMessageBox() {
    _preparing.Execute([&] {
        // The next event then starts a new full period. If the idle timer is still running, it
        // finds an empty queue and gets no box.
        Cancel(_fullTimer);
        if (const Box box = _store.EnqueueMessageBox(MaskIpAddress)) SendMessageBox(box);
    });
}

void AnalyticsSender::QueueAvroEvent(const Events::RecordSchema& schema, std::vector<std::byte> bytes) {
    Cancel(_idleTimer);
    _store.EnqueueMessage(AvroMessage::Of(schema, std::move(bytes)));
    if (IsUrgent(schema) || std::ssize(_store.QueuedMessages()) >= _batching.MaxEvents)
        return PrepareMessageBox();
    // Unlike the idle timer, this one isn't restarted by later events. With 5000 ms idle and 30000
    // ms in full, an event every 4000 ms keeps putting off the idle timer, but the box is still
    // made 30000 ms after the first.
    if (!_fullTimer) _fullTimer = StartTimer(_batching.MaxTimeBetweenSendMs);
    _idleTimer = StartTimer(_batching.IdleSendTimeoutMs);
}

Future<> AnalyticsSender::StartTimer(int delayMs) {
    const Handler<> prepare = Bind<&AnalyticsSender::PrepareMessageBox>(this);
    return _executor.Execute(delayMs, [&executor = _executor, prepare] { executor.Queue(prepare); });
}

void AnalyticsSender::SendMessageBox(const Box& box) {
    // Both OnAnswer and OnFailure must take the id out again, or the box would be skipped here
    // from then on.
    if (!_inFlight.Add(box->Id)) return;
    const ResponseFuture answer(&_executor);
    // The handlers share ownership of the box, which keeps it alive until the answer even if the
    // store never held it.
    const Handler<HttpResponse> onAnswer(
        this, [this, box](const auto& response) { OnAnswer(*box, response.StatusCode); });
    const Handler<std::exception_ptr> onFailure(this,
                                                [this, box](const auto& error) { OnFailure(*box, error); });
    // Attached before the request starts, so that an answer that comes at once finds them.
    answer.Then(onAnswer).Catch(onFailure);
    answer.CompleteWith([&] { return _webService.Post(box->AvroBytes); });
}

void AnalyticsSender::OnAnswer(AvroMessageBox& box, int status) {
    _inFlight.Remove(box.Id);
    // Whole-number division leaves the class of the status: 404 gives 4, and the box is dropped as
    // after a 200; 503 gives 5, and the box stays in the store for a later try.
    const bool isRefused = status / 100 == 4;
    if (status / 100 != 2 && !isRefused) return _status.Set(AnalyticsStatusNetwork::Down);
    if (isRefused) LogRefused(box);
    // First, or the news that the network is up would post it again.
    _store.RemoveMessageBox(box);
    _status.Set(AnalyticsStatusNetwork::Up);
}

void AnalyticsSender::OnFailure(const AvroMessageBox& box, const std::exception_ptr& error) {
    _inFlight.Remove(box.Id);
    try {
        std::rethrow_exception(error);
    } catch (const HttpServiceTimeoutException& timeout) {
        SenderLog.Debug("Unable to send events at this time: {}", timeout.what());
    } catch (...) {
        SenderLog.Warn(error, "An error occurred sending an event");
    }
    _status.Set(AnalyticsStatusNetwork::Down);
}

void AnalyticsSender::CheckPendings() {
    _checkingPendings.Execute([&] {
        _store.Reload();
        // Loops over a copy of the list, so boxes may leave the store meanwhile.
        for (const Box& box : _store.QueuedMessageBoxes())
            SendMessageBox(box);
    });
}

}  // namespace Talvera
