#pragma once
// Figures and animations on screens. Their data stays loaded until `skeletons::unloadAll`; views go on then.

#include <functional>
#include <memory>
#include <string_view>

#include "app/ui/Panel.h"
#include "scene/Armature.h"
#include "scene/Sprite.h"

// The figure of a hero or boss; nothing for an id that has none.
std::shared_ptr<Armature> createSkeletonView(std::string_view heroId);
// Places for heroes have a name or stars above them: giants are drawn so much smaller there.
float scaleToStand(std::string_view heroId);
// In a place of a panel, with this movement again and again.
Armature* showFigure(Panel& panel, std::string_view place, std::string_view heroId, std::string_view movement);
// Loads what stands in a folder of the same name, and gives that name.
std::string_view loadSkeleton(std::string_view name, std::string_view folder);
// In the background, for what will soon be shown.
void loadSkeletonAhead(std::string_view name, std::string_view folder = "bones/Effects/UI");
// By the name of its folder.
std::shared_ptr<Armature> createUpdateSkeleton(std::string_view name, std::string_view folder = "bones/Effects/UI");

// Plays a movement once and goes. The screen calls `done` only if it is still there.
Armature* playOnce(Node& parent, std::string_view name, std::string_view movement, Vec2 place,
                   std::function<void()> done = {});
// The light of a success, at the pace at which it can be seen.
Armature* shineOnce(Node& parent, std::string_view name, Vec2 place);

// Plays "Loop" over the middle of a node, as a part of it.
Armature* playOver(Node* node, std::string_view name, float scaleX = 1, float scaleY = 1);

// Numbered pictures, "radio%d.png" from 1 on, one after the other for ever.
void playPictures(Sprite& sprite, std::string_view name, int count, double interval);

// In the placeholder's place: "Start" once, then "Loop". Again in the same place, it stays as it is.
void replaceWithSkeleton(Node* placeholder, std::string_view name);
