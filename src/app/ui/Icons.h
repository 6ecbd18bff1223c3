#pragma once
// Framed pictures of items, heroes, portraits and numbers, the same on every screen. The caller places
// and adds what it gets. A missing picture has a stand-in.

#include <memory>
#include <string_view>

#include "app/util/Touches.h"
#include "core/Value.h"
#include "scene/Sprite.h"

using Icon = std::shared_ptr<Node>;

// By currency or item id; soul stones show their hero, shards what they make.
Icon createItemIcon(std::string_view id);
Icon createGuildItemIcon(std::string_view emblemId);
Icon createHeadIcon(std::string_view heroId, std::string_view frameId = {});
Icon createHeroIcon(std::string_view heroId, int starLevel, int rankLevel, int level = 0);
Icon createHeroIconNoStar(std::string_view heroId, int rankLevel, bool isGray = false);

// The hero's name with the step of its rank: "Marlo +2". Dark, for parchment, or light.
Icon createHeroName(std::string_view heroId, int rankLevel, float size = 24, bool isLight = false);
// A row of them, around its middle.
Icon createStars(int count);
// The sign of the main attribute.
std::string heroTypeImage(std::string_view heroId);

// By the skill's row; the frame is a colour of `getColorByRank`.
Icon createSkillIcon(const Value& skill, std::string_view frame = "white");

// One slot of a hero's equipment: worn, or what keeps the player from wearing it. Slots count from 0.
Icon createEquipDetailIcon(const Value& hero, int index, TouchCall click = {}, ClickOptions options = {});
Icon createGuildEquipIcon(const Value& hero, int index);
// For lists: only whether the slot is filled, or could be.
Icon createSmallEquipIcon(const Value& hero, int index);

// In the lower right corner.
void showAmount(Node& icon, double amount);

// One picture a character: "digits/<color>/7.png".
Icon createNumberText(std::string_view number, std::string_view color, float padding = 0,
                      std::string_view path = "digits/");

// Of a price, in tenths: 8 means that four fifths are paid.
Icon createDiscountBadge(double tenths);

// In a ranking: medals for the first three, digits for the others, never wider than a medal.
Icon createRankIcon(int place);

// --- marks of activities
Icon addDoubleIcon(int times);
Icon createDropDoubleIcon(std::string_view dropKey, int times = 0);
Icon createActAddTimesIcon(std::string_view activityKey, int times = 0);

// The pulsing circle that the tutorial puts on a spot.
Sprite* createPointSprite(Node* parent, Vec2 place);

// The picture where the mask is opaque.
std::shared_ptr<Sprite> newMaskedSprite(std::string_view mask, std::string_view picture, Vec2 offset = {},
                                        float scale = 1);
