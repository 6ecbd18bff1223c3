/*
 * Keeps the badge of a hero as one child node with a sign and perhaps a tick; each call of
 * showTeam builds it anew.
 */
#include "app/scenes/PeakScene/PeakHeroSprite.h"

#include "app/scenes/PeakScene/PeakTeams.h"
#include "scene/Sprite.h"

PeakHeroSprite::PeakHeroSprite(const Value& hero) : HeroSprite(hero, false, {}) {}

void PeakHeroSprite::showTeam(std::optional<std::size_t> team, std::size_t current) {
    // Removing the node takes sign and tick with it, so a hero without a line-up is left bare.
    if (badge_) badge_->remove();
    if (!team) return;
    Node* badge = addChild(std::make_shared<Node>(), marks);
    badge_ = badge;
    cover(*badge);
    Sprite* sign = badge->add<Sprite>(peakTeamLooks[*team].badge);
    sign->setScale(0.9f);
    sign->setPosition(side / 2, side - 16);
    if (*team != current) return;
    Sprite* tick = badge->add<Sprite>("peak_format_tick.png");
    tick->setScale(0.7f);
    tick->setPosition(side - 14, 16);
}
