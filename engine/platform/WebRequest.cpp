/*
 * Runs one HTTP GET as a coroutine on the frame loop. Send either takes an answer from the script
 * or creates a Transfer and lets curl work on it once a frame, without blocking the game. Received
 * bytes reach the text through Receive, and each ending goes through Finish, which sets the
 * outcome and frees the curl handles.
 */
#include "engine/platform/WebRequest.h"

#include <curl/curl.h>

std::function<WebRequest::Answer(const std::string&)> WebRequest::script;

struct WebRequest::Transfer
{
    CURLM* multi = curl_multi_init();
    CURL* easy = curl_easy_init();
    WebRequest* request = nullptr;

    // curl wants the easy handle taken out of the multi handle before either is cleaned up.
    ~Transfer()
    {
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_multi_cleanup(multi);
    }
    // Any count but the one offered makes curl stop with CURLE_WRITE_ERROR, which Send reports as
    // too large. Finish can't be called from here: it would free the handles while curl is still
    // using them.
    static std::size_t Receive(char* data, std::size_t size, std::size_t count, void* self)
    {
        WebRequest& request = *static_cast<Transfer*>(self)->request;
        if (request.text.size() + size * count > request._largestAnswer)
            return 0; // ends the transfer
        request.text.append(data, size * count);
        return size * count;
    }
};

WebRequest::WebRequest(std::string url, double timeoutSeconds, std::size_t largestAnswer)
    : _url(std::move(url))
    , _timeout(timeoutSeconds)
    , _largestAnswer(largestAnswer)
{
}

WebRequest::~WebRequest() = default;

// The first outcome stands: after Abort, a late answer changes nothing.
void WebRequest::Finish(WebResult outcome, std::string message)
{
    if (isDone)
        return;
    isDone = true;
    result = outcome;
    error = std::move(message);
    _transfer.reset();
}

void WebRequest::Abort() { Finish(WebResult::ConnectionError, "aborted"); }

Task<> WebRequest::Send()
{
    if (script || FrameLoop::Current().isScripted)
    {
        co_await Frames(3);
        // Abort may have come during the three frames.
        if (isDone)
            co_return;
        const Answer answer = script ? script(_url) : Answer{WebResult::ConnectionError, 0, {}};
        responseCode = answer.responseCode;
        text = answer.text;
        Finish(answer.result, answer.result == WebResult::Success ? "" : "no answer");
        co_return;
    }
    _transfer = std::make_unique<Transfer>();
    _transfer->request = this;
    CURL* easy = _transfer->easy;
    curl_easy_setopt(easy, CURLOPT_URL, _url.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "https");
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 3L);
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    // The limit covers the whole transfer: 30 seconds become 30000 ms.
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(_timeout * 1000));
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Transfer::Receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, _transfer.get());
    curl_multi_add_handle(_transfer->multi, easy);
    while (!isDone)
    {
        int running = 0;
        curl_multi_perform(_transfer->multi, &running);
        int left = 0;
        if (const CURLMsg* message = curl_multi_info_read(_transfer->multi, &left); message != nullptr)
        {
            const CURLcode code = message->data.result;
            // Must be read before Finish, which destroys the easy handle.
            curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &responseCode);
            if (code == CURLE_WRITE_ERROR)
                Finish(WebResult::DataProcessingError, "the answer is too large");
            else if (code != CURLE_OK)
                Finish(WebResult::ConnectionError, curl_easy_strerror(code));
            else if (responseCode >= 400)
                Finish(WebResult::ProtocolError, "HTTP " + std::to_string(responseCode));
            else
                Finish(WebResult::Success, {});
            co_return;
        }
        co_await NextFrame();
    }
}
