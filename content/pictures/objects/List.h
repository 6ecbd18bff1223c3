#pragma once
// The objects of Objects.h, one file a subject. A new one is a function and a line in the list at the end
// of its file.

#include <map>
#include <string_view>

#include "content/pictures/Objects.h"

using DrawObject = void (*)(art::Canvas&, const Tint&);
using ObjectList = std::map<std::string_view, DrawObject>;

const ObjectList& signsObjects();
const ObjectList& toolsObjects();
const ObjectList& townObjects();
const ObjectList& foodObjects();
const ObjectList& natureObjects();
const ObjectList& placesObjects();

// Begins a chain of shapes.
inline art::Cutout cutout() { return {}; }
