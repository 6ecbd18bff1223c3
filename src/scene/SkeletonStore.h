#pragma once
// The data of all skeletons that were loaded; the public calls stand in Armature.h.

#include <memory>
#include <string_view>

struct SkeletonData;

namespace skeletons {

// By the name of its file without folder and ending. Loads again what was unloaded; nothing, and a reported
// fault, for what was never loaded or is damaged.
std::shared_ptr<const SkeletonData> find(std::string_view name);

}  // namespace skeletons
