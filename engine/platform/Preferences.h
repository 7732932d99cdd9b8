#pragma once

#include <string>

// Small settings of this installation, whole numbers and texts by key, in one file that is rewritten when they change.
namespace Preferences
{
    int GetInt(const std::string& key, int otherwise = 0);
    void SetInt(const std::string& key, int value);
    std::string GetText(const std::string& key, const std::string& otherwise = {});
    void SetText(const std::string& key, const std::string& value);
    bool Has(const std::string& key);
    void Delete(const std::string& key);
    void DeleteAll();
    void Reload(); // after the persistent folder has changed
}
