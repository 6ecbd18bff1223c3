#pragma once
// The player's preferences on this device: a small key-value store, written through at once.

#include <string>
#include <string_view>

#include "core/Value.h"

class Settings {
public:
    // A damaged or missing file starts an empty store; an unwritable one is reported once.
    void open(const std::string& path);

    // Absent when the key was never written.
    Value get(std::string_view key) const { return entries_[key]; }
    void set(std::string_view key, Value value);
    void remove(std::string_view key);

private:
    void save();

    std::string path_;
    Value entries_ = Value::table();
    bool failureReported_ = false;
};

extern Settings settings;
