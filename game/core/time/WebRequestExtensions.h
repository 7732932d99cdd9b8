/*
 * Sorts requests into failed, successful or neither, the last being a null or unfinished one or a
 * Success with a code other than 200; the Try functions accept only successful ones.
 */
#pragma once

#include "engine/base/Records.h"
#include "engine/platform/WebRequest.h"

// What has become of a web request.
namespace WebRequestExtensions
{
    inline bool HasCompletedWithError(const WebRequest* request)
    {
        return request != nullptr && request->isDone && request->result != WebResult::Success;
    }
    inline bool HasCompletedWithSuccess(const WebRequest* request)
    {
        return request != nullptr && request->isDone && request->result == WebResult::Success
            && request->responseCode == 200;
    }
    inline bool TryGetText(const WebRequest* request, std::string& text)
    {
        text = HasCompletedWithSuccess(request) ? request->text : std::string();
        return !text.empty();
    }
    template <class T>
    bool TryGetJson(const WebRequest* request, T& record)
    {
        record = {};
        std::string text;
        // An empty result of FromText means success; otherwise the comma expression resets a
        // half-filled record before returning false.
        return TryGetText(request, text) && (Records::FromText(text, record).empty() || (record = {}, false));
    }
}
