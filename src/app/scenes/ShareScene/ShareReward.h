#pragma once
// The share button of pop-ups that celebrate something, with what the next share brings:
//
//     addShareButton(*this, "closeItem", shares::heroStarUP, [hero] { return makeStarUpPicture(hero); });
//
// A tap makes a picture and hands it to the publisher; when the player has shared it, the server's reward is
// fetched and shown. The button does all of this by itself, also when several pop-ups stand at once.

#include <functional>
#include <memory>

#include "app/ui/Panel.h"
#include "core/Notification.h"
#include "core/Value.h"

struct ShareKind {
    // The row of `share_FB` with its words.
    const char* type;
    // Where the picture lies, and how wide and high it is.
    const char* file;
    int size;
    Notification<Value> success;
};

namespace shares {

inline constexpr ShareKind newHero{"newHero", "shareGetHero.png", 640, {"GET_NEWHERO_SHARE_SUCCESS"}};
inline constexpr ShareKind heroRankUP{"heroRankUP", "shareHeroUpRank.png", 523, {"HERO_UP_RANK_SHARE_SUCCESS"}};
inline constexpr ShareKind heroStarUP{"heroStarUP", "shareHeroUpStar.png", 523, {"HERO_UP_STAR_SHARE_SUCCESS"}};
inline constexpr ShareKind lvUP{"lvUP", "shareLevelUp.png", 347, {"LEVELUP_SHARE_SUCCESS"}};
inline constexpr ShareKind pk{"pk", "shareRankHistoryHighest.png", 520, {"RANKHIGHEST_SHARE_SUCCESS"}};

}  // namespace shares

class ShareReward : public Panel {
public:
    using MakePicture = std::function<std::shared_ptr<Node>()>;

    // Without `canShare` the button stands alone: this event promises nothing.
    ShareReward(const ShareKind& kind, MakePicture makePicture, bool canShare = true);

    // The button that moves to the middle between both when nothing is offered, or nothing more.
    void standBeside(Node* other);

private:
    void giveWay();
    void showOffer();
    void share();
    void failed();
    void sharedHandler(const Value& reply);

    const ShareKind kind_;
    const MakePicture makePicture_;
    const bool canShare_;
    Weak<Node> other_;
    bool isSharing_ = false, awaitsReward_ = false;
};

// For what is not to be shared: the other button moves to the middle.
void leaveOutShareButton(const Panel& panel, const char* otherButton);
// At the layout's "sharePos". Where nobody rewards shares, the button beside it moves to the middle.
void addShareButton(Panel& panel, const char* otherButton, const ShareKind& kind, ShareReward::MakePicture makePicture,
                    bool canShare = true);
