#pragma once
// State that lives as long as a session. The client restarts softly: it drops and rebuilds every
// module in a fixed order without ending the process. The constructor of T is the module's start-up,
// its destructor undoes it.
//
//     Module<PlayerData> playerData{"app/data/PlayerData"};   // in PlayerData.cpp
//     extern Module<PlayerData> playerData;                   // in PlayerData.h
//     playerData->getLevel();

#include <memory>
#include <string_view>

class ModuleBase {
public:
    explicit ModuleBase(const char* name);
    virtual ~ModuleBase();
    ModuleBase(const ModuleBase&) = delete;
    ModuleBase& operator=(const ModuleBase&) = delete;

    const char* name() const { return name_; }
    virtual bool isLoaded() const = 0;
    // Drops the loaded object, if there is one, and builds it anew.
    virtual void load() = 0;
    virtual void unload() = 0;

    static ModuleBase* find(std::string_view name);

private:
    const char* name_;
    ModuleBase* next_;
};

template <class T>
class Module : public ModuleBase {
public:
    explicit Module(const char* name) : ModuleBase(name) {}

    bool isLoaded() const override { return object_ != nullptr; }
    void load() override {
        object_.reset();
        object_ = std::make_unique<T>();
    }
    void unload() override { object_.reset(); }

    T* operator->() const { return object_.get(); }
    T& operator*() const { return *object_; }

private:
    std::unique_ptr<T> object_;
};
