/*
 * Modules link themselves into one global list when constructed and unlink themselves when
 * destroyed. A search by name walks that list from the newest module to the oldest.
 */
#include "core/Module.h"

namespace {

// Zero before any module registers, whatever the order of initialisation.
ModuleBase* firstModule = nullptr;

}  // namespace

ModuleBase::ModuleBase(const char* name) : name_(name), next_(firstModule) { firstModule = this; }

ModuleBase::~ModuleBase() {
    // Walking by the address of each link lets the head and a middle module be taken out alike.
    for (ModuleBase** link = &firstModule; *link; link = &(*link)->next_) {
        if (*link != this) continue;
        *link = next_;
        return;
    }
}

ModuleBase* ModuleBase::find(std::string_view name) {
    for (ModuleBase* module = firstModule; module; module = module->next_)
        if (module->name_ == name) return module;
    return nullptr;
}
