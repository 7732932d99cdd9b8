#pragma once

#include "engine/frame/Frame.h"

enum class WebResult
{
    InProgress,
    Success,
    ConnectionError,
    ProtocolError, // the server answered with an error
    DataProcessingError // too large, or not readable
};

// One GET request over https with checked certificates. It is answered on the main thread, in a later frame.
class WebRequest : public Object
{
public:
    explicit WebRequest(std::string url, double timeoutSeconds = 30, std::size_t largestAnswer = 1 << 20);
    ~WebRequest() override;

    Task<> Send(); // done when answered, failed or aborted; never throws
    void Abort();

    bool isDone = false;
    WebResult result = WebResult::InProgress;
    long responseCode = 0;
    std::string text, error;

    // Scripted runs and tests answer instead of the network, three frames later. Null: the network does.
    struct Answer
    {
        WebResult result = WebResult::Success;
        long responseCode = 200;
        std::string text;
    };
    static std::function<Answer(const std::string& url)> script;

private:
    struct Transfer;
    void Finish(WebResult outcome, std::string message);

    std::string _url;
    double _timeout;
    std::size_t _largestAnswer;
    std::unique_ptr<Transfer> _transfer;
};
