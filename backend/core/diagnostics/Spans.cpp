/*
 * Records requests as tracing spans with attributes under fixed keys. HttpSpan writes straight to
 * its span, whereas SfcSpan goes through a RecordSpan, which gathers sizes as metrics and turns
 * them into attributes on stopping. In both, Start comes before Stop and does nothing if what it
 * needs is missing.
 */
#include "backend/core/diagnostics/Spans.h"

#include <fmt/format.h>

#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace OvrinNet {

namespace {

bool IsBlank(std::string_view text) { return Trim(text).empty(); }

AttributeKey HttpKey(const char* name) { return {name, &typeid(HttpSpan)}; }
AttributeKey SfcKey(const char* name) { return {name, &typeid(SfcSpan)}; }

}  // namespace

// Adds to the count under the key, where SetMetric replaces it. Both ignore a blank key.
void RecordSpan::IncrementMetric(std::string_view key, int value) {
    if (!IsBlank(key)) _metrics.GetOrAdd(key) += value;
}

void RecordSpan::SetMetric(std::string_view key, int value) {
    if (!IsBlank(key)) _metrics.Set(key, value);
}

void RecordSpan::Stop() {
    // Until now the counts exist only in `_metrics`, so they have to be handed over before the
    // span stops.
    for (const auto& [key, value] : _metrics)
        Span->SetAttribute({key, &typeid(RecordSpan)}, value);
    Span->Stop();
}

// The name is read from `_method`, not from the moved-from parameter, so `_method` must stay
// declared before `_span`. "GET" and "users" make "get_users".
HttpSpan::HttpSpan(ITracer& tracer, std::string_view routePath, std::string method,
                   const std::vector<Attribute>& attributes)
    : _method(std::move(method)),
      _span(tracer.Create(fmt::format("{}_{}", ToLower(_method), routePath), attributes)) {}

void HttpSpan::Start(const std::string& url, std::optional<std::int64_t> payloadSize) {
    if (IsBlank(url)) return;
    _span->Start();
    // Without a '?' `find` gives npos and the whole text is kept; "/a?b=1" becomes "/a".
    _span->SetAttribute(HttpKey("http.url"), url.substr(0, url.find('?')));  // a query may hold a token
    _span->SetAttribute(HttpKey("http.method"), _method);
    // An empty optional compares as less than any number, so this one test leaves out both a
    // missing and a negative size.
    if (payloadSize >= 0) _span->SetAttribute(HttpKey("http.request_content_length"), *payloadSize);
}

void HttpSpan::Stop(std::int64_t statusCode, const std::string& contentType,
                    std::optional<std::int64_t> payloadSize) {
    _span->SetAttribute(HttpKey("http.status_code"), statusCode);
    if (!IsBlank(contentType)) _span->SetAttribute(HttpKey("http.request.header.content_type"), contentType);
    if (payloadSize >= 0) _span->SetAttribute(HttpKey("http.response_content_length"), *payloadSize);
    _span->Stop();
}

void SfcSpan::Start(const std::string& hostname, std::int64_t payloadSize) {
    if (IsBlank(_command) || IsBlank(hostname) || payloadSize < 0) return;
    _record.Span->Start();
    _record.Span->SetAttribute(SfcKey("sfc.command"), _command);
    _record.Span->SetAttribute(SfcKey("sfc.hostname"), hostname);
    _record.SetMetric("sfc.request_content_length", static_cast<int>(payloadSize));
}

void SfcSpan::Stop(bool ok, std::int64_t payloadSize) {
    _record.Span->SetAttribute(SfcKey("sfc.ok"), ok);
    // Has to come before `_record.Stop()`, which writes the metrics out. A negative size is left
    // out.
    if (payloadSize >= 0) _record.SetMetric("sfc.response_content_length", static_cast<int>(payloadSize));
    _record.Stop();
}

}  // namespace OvrinNet
