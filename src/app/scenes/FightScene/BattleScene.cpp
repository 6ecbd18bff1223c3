/*
 * Puts a fight on the screen and drives it. Each frame becomes one or two equal steps, and a step
 * moves the engine first and then the actors, missiles and effects that follow it; a lock holds
 * all of these, while cards, loot and controls go on. Engine and scene point at each other, and so
 * do units and their actors and cards. Each further wave gets a new scene, which takes over the
 * hero cards and builds new actors. Code that runs later therefore compares engine.scene with
 * itself to learn whether it has been replaced.
 */
#include "app/scenes/FightScene/BattleScene.h"

#include <algorithm>
#include <cmath>

#include "app/MyApp.h"
#include "app/data/HeroData.h"
#include "app/scenes/FightScene/views/Actor.h"
#include "app/scenes/FightScene/views/HeroPanel.h"
#include "app/scenes/FightScene/views/Loot.h"
#include "app/scenes/FightScene/views/MissileView.h"
#include "app/scenes/FightScene/views/Popup.h"
#include "app/scenes/FightScene/views/ViewPoint.h"
#include "app/ui/Skeletons.h"
#include "app/ui/Window.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/PlatformUtil.h"
#include "app/util/Touches.h"
#include "core/Log.h"
#include "platform/Audio.h"
#include "platform/Files.h"
#include "scene/Sprite.h"

namespace ed {

namespace {

// The frame loop passes this same length each time; a faster fight takes more steps, not longer
// ones.
constexpr double step = 1.0 / 60;
constexpr float betweenCards = 150;

// It begins, or it lands.
bool isUltimate(std::string_view sound) { return sound == "cast_ultimate" || sound.ends_with("_ult"); }

// Steps what is there and takes away what is over.
template <class View>
void stepViews(std::vector<View*>& views, double dt) {
    // A view may bring others.
    for (std::size_t i = 0; i < views.size(); ++i) views[i]->update(dt);
    // The parent node owns the view and the list holds a bare pointer, so both must let go of it
    // together.
    std::erase_if(views, [](View* view) {
        const bool isOver = view->isOver();
        if (isOver) view->remove();
        return isOver;
    });
}

float heightOf(const Unit& unit) {
    return static_cast<float>(getHeroConfById(unit.info.uid)["HPHeight"].number(140) * unit.getUnitScale());
}

constexpr const char* effectFolder = "bones/Effects/effects";

// With the sounds that its picture plays.
void loadEffectAhead(const std::string& name) {
    // Which sounds belong to an effect is known only once its skeleton is there, hence the
    // callback. "strike" is no sound but the cue that shakes the stage.
    skeletons::loadAsync(skeletons::pathOf(name, effectFolder), [name](bool isLoaded) {
        if (!isLoaded) return;
        for (const std::string& event : skeletons::frameEvents(name))
            if (event != "strike") audio::loadAhead("sound/" + event + ".mp3");
    });
}

// Cards and scripts show more than the rows of the skills name. What belongs to a fighter's script carries his name.
bool isNamedByCode(std::string_view effect, const Engine& engine) {
    // The name must stand between underscores: with the nickname Bo, eff_Bo_hit matches and
    // eff_Bob_hit does not.
    if (effect.starts_with("eff_UI_battle_")) return true;
    return !isUltimatePicture(effect) && std::ranges::any_of(engine.unit_list, [&](const Unit* unit) {
        return effect.find("_" + unit->info.nickname + "_") != std::string_view::npos;
    });
}

// Who is left of this side, from left to right; the others leave the stage.
std::vector<Actor*> chooseCast(const Engine& engine, Camp camp) {
    // A raid may end well although nobody came back.
    if (engine.foreachAliveUnit(camp).size() == 0) camp = camp == emCampPlayer ? emCampEnemy : emCampPlayer;
    // Those of the other camp and the summoned are hidden on the way, so this changes the stage as
    // well as reading it.
    std::vector<Actor*> cast;
    for (const Unit& unit : engine.foreachAliveUnit(emCampBoth)) {
        auto* actor = static_cast<Actor*>(unit.actor);
        if (!actor) continue;
        unit.is_summoned || unit.camp != camp ? actor->hideCorpse() : cast.push_back(actor);
    }
    // In this order they are given their places, so nobody has to cross another on the way there.
    std::ranges::sort(cast, {}, [](const Actor* actor) { return actor->ground().x; });
    return cast;
}

}  // namespace

// Returns the steps for this frame. Once it is under way, speed 1 gives six steps in five frames,
// 1.5 gives three in two, and 2 gives two in each. A speed other than these keeps the period that
// was set last.
int Pace::nextFrame(double speed) {
    if (speed == 1) period_ = 5;
    if (speed == 1.5) period_ = 2;
    if (speed == 2) period_ = 0;
    ++frame_;
    if (speed == 2) return 2;
    if (period_ == 0 || frame_ <= period_) return 1;
    frame_ = 1;
    return 2;
}

BattleScene::BattleScene(Engine& engine)
    : engine(engine),
      layout_(*add<Panel>("BattleScene", retina)),
      field_(layout_.owner.node("contentLayer")),
      overlay_(layout_.owner.node("uiLayer")),
      lootLayer_(layout_.owner.node("lootLayer")),
      controls_(*this, layout_) {
    // From here on the scene of the wave before counts as replaced: its frame loop stops and its
    // destructor leaves the units alone.
    engine.scene = this;
    registerTouchLayerEvent(this, true);
    next_btn = layout_.owner.get<Button>("nextRoundBtn");
    next_btn->setEnabled(false);
    layout_.owner.node("backgroundLayer")->setColorPassesDown(true);
    registerMenuItemClickEvent(next_btn, [this] { nextBtnTapHandler(); });
    showBackground();
    placeCards();
    addNewActors();
    loadEffectsAhead();
    everyFrame([this](double) {
        const int steps = pace_.nextFrame(this->engine.teach ? 1.5 : globle->battleSpeed);
        // The scene of the next wave or of another fight may have taken over.
        for (int i = 0; i < steps && this->engine.scene == this; ++i) update(step);
    });
}

BattleScene::~BattleScene() {
    // After a replacement the units already point at the actors and cards of the next scene, and
    // clearing them here would cut those off.
    if (engine.scene != this) return;
    forgetActors();
    for (HeroPanel* card : cards_) card->unit.heroPanel = nullptr;
    engine.scene = nullptr;
}

void BattleScene::forgetActors() {
    // The units outlive their actors. A cleared pointer is also what makes addNewActors() build a
    // new one.
    for (Actor* actor : actors_) actor->unit.actor = nullptr;
}

void BattleScene::onExit() {
    Scene::onExit();
    // The next wave shows much of the same.
    if (engine.scene == this) freeUnusedMemory();
}

void BattleScene::curtainCall(Camp camp) {
    constexpr float nearest = 1.15f, leastNear = 1.08f, rise = 52, roomForHeads = 205, giant = 180;
    constexpr double seconds = 0.7, secondsToLight = 0.3, betweenFigures = 140, besideTheTitle = 320;
    // Time may have run out while an ultimate held the field.
    while (engine.freeze_level > 0) engine.unfreeze();
    const std::vector<Actor*> cast = chooseCast(engine, camp);
    if (camp == emCampPlayer) {
        // Laid into the background layer, so it covers the battlefield but not the figures, which
        // stand in another layer.
        Node* stage = layout_.owner.node("backgroundLayer")->add<Panel>("VictoryStage");
        stage->setOpacity(0);
        stage->run(fadeIn(secondsToLight));
    }
    // A boss may have narrowed the field.
    double x = (StageRect().maxX - betweenFigures * static_cast<double>(cast.size() - 1)) / 2;
    float nearer = nearest;
    for (Actor* actor : cast) {
        const float height = heightOf(actor->unit);
        if (height > giant && cast.size() == 1) x += besideTheTitle;
        // The tallest figure decides. A height of 140 allows the full 1.15, 185 about 1.11, and
        // 210 is held at 1.08. The upper bound can only sink and stays at or above the lower one,
        // as clamp demands.
        nearer = std::clamp(roomForHeads / height, leastNear, nearer);
        actor->takeABow({x, 0}, seconds);
        // Three figures on a field that ends at 800 stand at 260, 400 and 540, evenly around its
        // middle.
        x += betweenFigures;
    }
    layout_.owner.node("controls")->run(fadeOut(seconds / 2));
    layout_.owner.node("stage")->run(
        easeInOut(together(scaleTo(seconds, nearer), moveBy(seconds, {0, rise * retina})), 2));
}

void BattleScene::shineBehindFigures(Node& light) {
    // Taken while the light still hangs in its old parent; once it is detached this place could
    // not be worked out.
    const Vec2 place = light.parent()->toWorld(light.position());
    Node* behind = layout_.owner.node("backgroundLayer");
    behind->addChild(light.detach());
    // The stage zooms and moves underneath, so the light is put back to the same point of the
    // screen in each frame. The callback belongs to the light, so the reference lasts as long as
    // it is used.
    light.everyFrame([&light, behind, place](double) { light.setPosition(behind->toOwn(place)); });
}

void BattleScene::leave() {
    // A second call must not pop the scene beneath this one as well.
    if (director.runningScene() == this) director.popScene();
}

void BattleScene::showBackground() {
    const Value pictures = engine.extra_info["battleBg"];
    // Waves count from 1 and the pictures from 0, so wave 2 takes index 1; a wave of 0 is treated
    // as the first.
    const std::string picture = pictures.at(static_cast<std::size_t>(std::max(engine.wave_id, 1) - 1)).text();
    const bool isThere = files.exists(picture);
    if (pictures && !isThere) trace("There is no battlefield", picture);
    layout_.setImage("battle_bg", isThere ? picture : "battle_bg/bbg_morningone_adventure.jpg");
}

// The first hero stands on the right. Cards of the fallen stay.
void BattleScene::placeCards() {
    Node* strip = layout_.owner.node("heroes_panel");
    for (Unit* unit : engine.unit_list) {
        if (unit->camp != emCampPlayer || unit->type != emUnitType_Hero) continue;
        // A card from the wave before still hangs in the old scene. It is moved over rather than
        // made again, so it keeps its state.
        auto* card = static_cast<HeroPanel*>(unit->heroPanel);
        if (card)
            strip->addChild(card->detach());
        else
            card = strip->add<HeroPanel>(*unit);
        cards_.push_back(card);
    }
    // With three cards the middle is 2, which puts them at 150, 0 and -150 from the centre of the
    // strip.
    const float middle = static_cast<float>(cards_.size() + 1) / 2;
    for (std::size_t i = 0; i < cards_.size(); ++i)
        cards_[i]->setPosition(strip->contentSize().width / 2 + betweenCards * (middle - static_cast<float>(i + 1)),
                               20);
}

void BattleScene::addNewActors() {
    for (Unit& unit : engine.foreachAliveUnit(emCampBoth)) {
        // Makes repeated calls harmless: the constructor calls this for everyone, and each new
        // tick calls it for those who joined during the fight.
        if (unit.actor) continue;
        auto* actor = field_->add<Actor>(unit, *layout_.owner.node("backgroundLayer"));
        unit.actor = actor;
        actors_.push_back(actor);
        // After unit.actor is set, so that buffs which the unit already carries find a figure to
        // show themselves on.
        for (std::size_t i = 0; i < unit.buff_list.size(); ++i) unit.buff_list[i]->onAddedClient();
    }
}

// While the fighters walk in, so that their first blows do not wait for a file.
void BattleScene::loadEffectsAhead() {
    // Sets, because fighters share many names. Empty ones may get in from the rows and are sorted
    // out when loading.
    std::set<std::string> effects{"eff_paper_sun", "skillPopup"}, sounds{"cast_ultimate"};
    for (const Unit* unit : engine.unit_list) {
        sounds.emplace(getHeroConfById(unit->info.uid)["death"].text());
        for (const auto& skill : unit->skill_list) {
            const SkillRow& row = skill->conf;
            for (std::string_view effect :
                 {row.launchEffect, row.pointEffect, row.impactEffect, row.chainEffect, row.tileArt})
                effects.emplace(effect);
            for (std::string_view sound : {row.skillRelease, row.onitornot}) sounds.emplace(sound);
            if (!row.buff_info) continue;
            effects.emplace(row.buff_info->effect);
            if (const auto puppet = row.buff_info->Puppet; !puppet.empty()) loadSkeletonAhead(puppet, "bones/hero");
        }
    }
    // Each search path may hold effects of its own, so all of them are listed.
    for (const std::string& folder : files.searchPaths())
        for (const std::string& effect : listDirectory(folder + effectFolder))
            if (isNamedByCode(effect, engine)) effects.insert(effect);
    // Names that end in .png are single pictures, not skeletons.
    for (const std::string& effect : effects)
        if (!effect.empty() && !effect.ends_with(".png")) loadEffectAhead(effect);
    for (const std::string& sound : sounds)
        for (const char* folder : {"sound/", "sound_effects/"})
            if (!sound.empty()) audio::loadAhead(folder + sound + ".mp3");
    // Whoever fights.
    for (const char* sound :
         {AudioFileTable::battle_fury_full, AudioFileTable::battle_loot, AudioFileTable::common_coin_change,
          AudioFileTable::battle_cheer, "sound_menu/battle_cheer.mp3"})
        audio::loadAhead(sound);
    for (const char* shader : {"tones", "mirror"}) Renderer::loadShader(shader);
    for (const char* picture : {"shine.png", "chest_holo.png", "digits/burst.png"}) Texture::loadAhead(picture);
    for (const char* color : {"white", "red", "orange", "yellow", "golden", "green"})
        for (const char digit : std::string_view("0123456789+-"))
            Texture::loadAhead(std::string("digits/") + color + "/" + digit + ".png");
}

// ---- Time ----

void BattleScene::update(double dt) {
    // Each holder has a lock of its own name, so with talk1 and talk2 held, the end of one does
    // not yet set the fight going.
    if (locks_.empty()) stepFight(dt);
    for (HeroPanel* card : cards_) card->update(dt);
    for (Loot* loot : loots_) loot->update(dt);
    controls_.update();
}

void BattleScene::stepFight(double dt) {
    engine.update(dt);
    // The units are searched for newcomers once per engine tick instead of in each step.
    if (tick_ != engine.ticks) {
        tick_ = engine.ticks;
        addNewActors();
    }
    for (Actor* actor : actors_) actor->update(dt);
    stepViews(missiles_, dt);
    stepViews(chains_, dt);
    stepViews(effects_, dt);
    // Comes last because it may take the actors from their units and bring in the next scene; the
    // views above have finished their step by then.
    stepWaveChange(dt);
}

void BattleScene::stepWaveChange(double dt) {
    const bool isAutomatic = engine.auto_combat || engine.team_mode || engine.teach;
    // An enabled button means that the wave is over and nobody has moved on yet. The countdown
    // runs only in that state, so switching to automatic combat while the button waits also works.
    if (isAutomatic && next_btn->isEnabled()) {
        untilAutoNext_ -= dt;
        if (untilAutoNext_ < epsilon) nextBtnTapHandler();
    }
    // Empty while nobody is walking off; zero or less means that the walk is over.
    if (!untilNextWave_) return;
    *untilNextWave_ -= dt;
    if (*untilNextWave_ <= 0) nextBattle();
}

void BattleScene::showNextButton() {
    // The wait is also used for loading. As waves count from 1, index wave_id is already the
    // picture of the next: in wave 1 it is the second one.
    next_btn->setVisible(true);
    next_btn->setEnabled(true);
    // While the fighters cheer and walk on.
    if (const Value next = engine.extra_info["battleBg"].at(static_cast<std::size_t>(engine.wave_id)); next.isText())
        Sprite::loadAliveAhead(next.view());
    for (const UnitFightInfo& enemy : engine.nextEnemies()) loadSkeletonAhead(enemy.nickname, "bones/hero");
    next_btn->run(repeatForever(sequence(moveBy(0.65, {10 * retina, 0}), moveBy(0.65, {-10 * retina, 0}))));
}

void BattleScene::nextBtnTapHandler() {
    // Reached by a tap and by the automatic countdown. Whichever comes first disables the button,
    // so the supply is given once per wave.
    if (!next_btn->isEnabled()) return;
    next_btn->setEnabled(false);
    next_btn->setVisible(false);
    engine.battleSupply();
    constexpr double beyondTheEdge = 100;
    // Starts at zero, so without a living hero the change follows in the next step; otherwise the
    // longest walk below decides.
    untilNextWave_ = 0;
    for (const Unit& unit : engine.foreachAliveUnit(emCampPlayer)) {
        if (auto* actor = static_cast<Actor*>(unit.actor)) actor->gotoNextBattle();
        // From 500 on a field that ends at 800 the way is 400, the margin beyond the edge
        // included.
        const double way = engine.stage_rect.maxX - unit.position.x + beyondTheEdge;
        const double time = way / (unit.walk_speed * next_battle_walk_speeder) / globle->battleSpeed;
        untilNextWave_ = std::max(*untilNextWave_, time);
    }
    autoCollectLoots(0);
}

void BattleScene::nextBattle() {
    untilNextWave_.reset();
    // Chests still on their way would be lost with this scene, so they are counted now. The zero
    // left behind makes a late arrival count nothing.
    engine.loot_count += std::exchange(uncountedLoots_, 0);
    // Before the engine moves on, so that the new scene finds heroes without actors and builds its
    // own. If the engine is not running afterwards, no scene follows.
    forgetActors();
    engine.nextBattle();
    if (engine.running) MyApp::replaceScene(std::make_shared<BattleScene>(engine));
}

// ---- What the simulation shows ----

// What stands behind the fighters goes dark with the scenery.
void BattleScene::lightScenery(Color light) {
    for (const char* part : {"battle_bg", "backgroundLayer"}) layout_.setColor(part, light);
}

void BattleScene::onSceneFreezeBegin() {
    lightScenery({96, 96, 96});
    setEffectSpeed(0);
}

void BattleScene::onSceneFreezeEnd() {
    lightScenery({});
    setEffectSpeed(1);
}

void BattleScene::setEffectSpeed(float speed) {
    // This reaches what is there now; an effect that is added during the freeze is not stopped by
    // it.
    for (EffectView* effect : effects_) effect->setSpeed(speed);
    for (ChainView* chain : chains_) chain->setSpeed(speed);
}

void BattleScene::addMissile(std::shared_ptr<Missile> missile) {
    missiles_.push_back(field_->add<MissileView>(std::move(missile)));
}

void BattleScene::addChainHop(const Chain& chain) { chains_.push_back(field_->add<ChainView>(chain)); }

void BattleScene::playEffectOnScene(std::string_view name, Point ground, Point scale, double height, int layer) {
    Node* parent = layer == UnderUnits      ? layout_.owner.node("backgroundLayer")
                   : layer == OverInterface ? overlay_
                                            : field_;
    // Before the new effect joins the list, or it would have to give way along with the others.
    if (isUltimatePicture(name)) clearStage();
    EffectView* effect = parent->addChild(std::make_shared<EffectView>(name), depthOf(ground));
    effect->setPosition(viewPoint(ground, height));
    effect->setScale(static_cast<float>(scale.x), static_cast<float>(scale.y));
    // Besides the cue to shake, the events in a picture are names of sounds.
    effect->onFrameEvent([this](const std::string& event) { event == "strike" ? tremble() : playBattleEffect(event); });
    effects_.push_back(effect);
}

// The newest ultimate has the stage to itself; what lies over everything stays.
void BattleScene::clearStage() {
    for (EffectView* effect : effects_)
        if (effect->parent() != overlay_) effect->giveWay();
}

// Only upwards: a square screen ends where the scenery does.
void BattleScene::tremble() {
    const auto lift = [](double seconds, float way) { return moveBy(seconds, {0, way * retina}); };
    // The four moves add up to zero, so the stage ends where it began.
    layout_.owner.node("stage")->run(sequence(lift(0.03, 15), lift(0.05, -15), lift(0.05, 7), lift(0.07, -7)));
}

void BattleScene::popup(std::string_view text, std::string_view colour, const Unit& unit, bool isCritical,
                        std::string_view style) {
    if (auto* actor = static_cast<Actor*>(unit.actor)) showPopup(*overlay_, *actor, text, colour, isCritical, style);
}

void BattleScene::skillPopupText(const Skill& skill) {
    if (const auto* actor = static_cast<Actor*>(skill.caster.actor)) showSkillName(*overlay_, *actor, skill);
}

void BattleScene::playBattleEffect(std::string_view sound) {
    if (isUltimate(sound)) makeRoomInMusic();
    ::playBattleEffect(sound);
}
void BattleScene::playEffect(std::string_view sound) {
    if (isUltimate(sound)) makeRoomInMusic();
    // A name with its ending is taken as a whole path; a bare one such as hit becomes
    // sound_effects/hit.mp3.
    const std::string name(sound);
    ::playEffect(name.ends_with(".mp3") ? name : "sound_effects/" + name + ".mp3");
}

// ---- Spoils ----

void BattleScene::showMonsterLoots(const Unit& unit) {
    dropGold(unit);
    int index = 0;
    for (const Value& item : unit.info.loot.rows()) {
        Loot* loot = lootLayer_->add<Loot>(item.text(), unit.position, ++index);
        registerCellTouchedEvent(loot->chest(), [this, loot](Vec2) { takeLoot(loot, true); });
        loots_.push_back(loot);
        // Counts chests that have dropped but not yet reached the counter; takeLoot() and
        // nextBattle() bring it down again.
        ++uncountedLoots_;
    }
}

void BattleScene::dropGold(const Unit& unit) {
    // Parts of a coin are dropped: 12.7 pays 12, and 0.9 pays nothing and shows nothing.
    const double amount = std::floor(unit.info.gold);
    if (amount <= 0) return;
    // The figure may be gone when the delay is over, so it is held weakly. The gold is added in
    // either case; sound, effect and number need the figure.
    after(0.2, [this, amount, actor = Weak<Actor>(static_cast<Actor*>(unit.actor))] {
        controls_.addGold(amount);
        if (!actor) return;
        ::playEffect(AudioFileTable::common_coin_change);
        playEffectOnScene("eff_UI_battle_drop_money", actor->ground(), {1, 1}, 0, OverInterface);
        showPopup(*overlay_, *actor.get(), "+" + formatNumber(amount), "golden", false, "gold");
    });
}

void BattleScene::autoCollectLoots(double delay) {
    constexpr double apart = 1.0 / 6;
    for (Loot* loot : loots_) {
        // takeLoot() changes loots_, so it is left to delayed calls instead of being made inside
        // this loop. They follow a sixth of a second apart, and a chest that is gone by its turn
        // is passed over.
        after(delay, [this, loot = Weak<Loot>(loot)] {
            if (loot) takeLoot(loot.get(), false);
        });
        delay += apart;
    }
}

void BattleScene::takeLoot(Loot* loot, bool byHand) {
    // Out of the list at once, so the scene no longer steps this chest.
    std::erase(loots_, loot);
    const Node* box = layout_.owner.node("boxSprite");
    const Size size = box->contentSize();
    // The counter and the chests hang under different parents, so the middle of the box goes
    // through world coordinates into those of the loot layer.
    const Vec2 counter = lootLayer_->toOwn(box->toWorld({size.width / 2, size.height / 2}));
    const auto arrived = [this] {
        // Zero means that nextBattle() has already counted the rest, and this chest must not count
        // twice.
        if (uncountedLoots_ == 0) return;
        --uncountedLoots_;
        controls_.addLootMarker();
    };
    byHand ? loot->open(counter, arrived) : loot->collect(counter, arrived);
}

}  // namespace ed
