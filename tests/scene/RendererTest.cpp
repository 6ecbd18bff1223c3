/*
 * Draws nodes and compares the resulting pixels, or counts the quads and calls that the director
 * collected for the screen. Most pixel tests go through draw(), which renders a node into a
 * Snapshot of 100 by 100 and reads it back; several first save a picture to disk to get a sprite
 * with known colours. All tests share one native window, opened on demand before each of them. The
 * later tests follow textures through loading ahead, forgetting, a closed window and a change of
 * resolution.
 */
#include "scene/Renderer.h"

#include <filesystem>

#include "StageTest.h"
#include "core/Log.h"
#include "platform/Files.h"
#include "platform/NativeWindow.h"
#include "scene/Bitmap.h"
#include "scene/Sprite.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

namespace {

// Opens the window again if a test has closed it, so each caller gets an open one whenever opening
// succeeds.
NativeWindow& window() {
    static NativeWindow shared;
    if (!shared.isOpen()) shared.open("tests", 100, 100);
    return shared;
}

class RendererTest : public StageTest {
protected:
    RendererTest() { EXPECT_TRUE(window().isOpen()); }

    // The sprite holds a picture that was drawn and not loaded, so there is no file behind it.
    static std::shared_ptr<Sprite> square(int size, Color color) {
        Snapshot snapshot(size, size);
        ColorNode fill(color, {static_cast<float>(size), static_cast<float>(size)});
        snapshot.draw(fill);
        return snapshot.sprite();
    }

    // Pixels of what the node draws, from the lower left corner.
    struct Picture {
        Snapshot snapshot{100, 100};
        std::vector<std::uint8_t> pixels;

        // Rows are stored from the top, 4 bytes a pixel, so y is turned over: 0, 0 is read from
        // row 99, at byte 39600. Both coordinates have to be within 0 to 99, as nothing checks
        // them.
        Color at(int x, int y) const {
            const std::uint8_t* pixel = pixels.data() + 4 * ((99 - y) * 100 + x);
            return {pixel[0], pixel[1], pixel[2], pixel[3]};
        }
    };
    static Picture draw(Node& node) {
        Picture picture;
        picture.snapshot.draw(node);
        picture.pixels = picture.snapshot.pixels();
        return picture;
    }
};

constexpr Color red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, nothing{0, 0, 0, 0};

TEST_F(RendererTest, opacityPassesDownAndColourOnlyWhereSwitchedOn) {
    Node parent;
    Node* body = parent.add<Node>();
    body->add<ColorNode>(Color{200, 100, 255, 255}, Size{100, 100});
    parent.setOpacity(128);
    parent.setColor({255, 255, 0});
    // The colours read back are multiplied by alpha: 200 * 128 / 255 is 100. The parent's yellow
    // has no effect yet, so blue is still full.
    EXPECT_EQ(draw(parent).at(50, 50), (Color{100, 50, 128, 128}));
    parent.setColorPassesDown(true);
    // With the switch on, the parent's blue of 0 takes the blue away, even through the plain node
    // in between.
    EXPECT_EQ(draw(parent).at(50, 50), (Color{100, 50, 0, 128}));
}

TEST_F(RendererTest, whatALargePictureHidesIsNotDrawn) {
    scene->add<ColorNode>(red, Size{50, 50});
    Node* ground = scene->add<ColorNode>(blue, scene->contentSize());
    scene->add<ColorNode>(green, Size{50, 50});
    const auto drawn = [] {
        director.render();
        return director.picture().quads.size();
    };
    // The opaque ground covers the whole scene, so the red square below it is dropped, while the
    // green one above stays.
    EXPECT_EQ(drawn(), 2u);
    // Each of the following changes lets something below show through: a trace of transparency, a
    // bare strip at the edge, then a tilt that uncovers the corners.
    ground->setOpacity(254);
    EXPECT_EQ(drawn(), 3u);
    ground->setOpacity(255);
    ground->setPosition(1, 0);
    EXPECT_EQ(drawn(), 3u);
    ground->setPosition(0, 0);
    ground->setRotation(1);
    EXPECT_EQ(drawn(), 3u);
}

TEST_F(RendererTest, clipsToTheBoxOfEveryClipAbove) {
    Node root;
    // The outer clip covers 10 to 60 both ways and the inner one 30 to 80 across, so red may show
    // only from 30 to 60 across and 10 to 60 up.
    Node* outer = root.add<ClipNode>(Size{50, 50});
    outer->setPosition(10, 10);
    Node* inner = outer->add<ClipNode>(Size{50, 50});
    inner->setPosition(20, 0);
    inner->add<ColorNode>(red, Size{100, 100});
    root.add<ColorNode>(blue, Size{5, 5});
    const Picture picture = draw(root);
    EXPECT_EQ(picture.at(29, 30), nothing);
    EXPECT_EQ(picture.at(30, 10), red);
    EXPECT_EQ(picture.at(59, 59), red);
    EXPECT_EQ(picture.at(60, 30), nothing);
    EXPECT_EQ(picture.at(30, 60), nothing);
    // The blue square is drawn after the clips and must not inherit them.
    EXPECT_EQ(picture.at(2, 2), blue);
    // An empty clip hides everything; it must not count as no clip at all.
    inner->setContentSize({0, 50});
    EXPECT_EQ(draw(root).at(35, 30), nothing);
}

TEST_F(RendererTest, aClipNeedsNoCallOfItsOwnForWhatStandsUpright) {
    // Red on the left, blue on the right; mirrored, twice as wide, and cut in its blue half.
    const std::string file = testing::TempDir() + "halves.png";
    Node drawing;
    drawing.add<ColorNode>(red, Size{20, 20});
    drawing.add<ColorNode>(blue, Size{10, 20})->setPosition(10, 0);
    Snapshot snapshot(20, 20);
    snapshot.draw(drawing);
    ASSERT_TRUE(snapshot.save(file));
    scene->add<ColorNode>(green, Size{100, 100});
    Node* clip = scene->add<ClipNode>(Size{20, 10});
    clip->setPosition(15, 0);
    Sprite* sprite = clip->add<Sprite>(file);
    sprite->setFlipped(true, false);
    sprite->setScale(2, 1);
    // The middle of the sprite comes to x 20 of the scene. At twice its width it spans 0 to 40,
    // with blue up to 20 because of the flip, and the clip shows 15 to 35 of it.
    sprite->setPosition(5, 10);
    const auto calls = [] {
        director.render(true);
        return director.picture().calls.size();
    };
    // The ground and the cut sprite share one call, so the clip must have been worked into the
    // sprite's quad.
    EXPECT_EQ(calls(), 1u);
    const Picture picture = draw(*scene);
    for (const auto& [x, y, color] :
         {std::tuple{14, 5, green}, {16, 5, blue}, {18, 9, blue}, {22, 5, red}, {34, 5, red}, {36, 5, green},
          {18, 10, green}})
        EXPECT_EQ(picture.at(x, y), color) << x << " " << y;
    // A tilted sprite can't be cut to an upright box by moving its edges, so the clip costs a
    // second call.
    sprite->setRotation(10);
    EXPECT_EQ(calls(), 2u);
    removeTree(file);
}

TEST_F(RendererTest, blendsAsNamed) {
    // The first result is over opaque green and the second over an empty background. Additive
    // gives 100 + 255, held at 255, and adds no alpha; Multiply gives 255 * 100 / 255;
    // InsideOfBelow shows only where something is below.
    const struct {
        Blend blend;
        Color result, overNothing;
    } cases[] = {
        {Blend::Normal, {100, 100, 100, 255}, {100, 100, 100, 255}},
        {Blend::Additive, {100, 255, 100, 255}, {100, 100, 100, 0}},
        {Blend::Multiply, {0, 100, 0, 255}, nothing},
        {Blend::InsideOfBelow, {100, 100, 100, 255}, nothing},
    };
    for (const auto& [blend, result, overNothing] : cases) {
        Node root;
        // Green fills only the left half, so one picture gives both results, at x 25 and x 75.
        root.add<ColorNode>(green, Size{50, 100});
        Sprite* sprite = root.addChild(square(100, {100, 100, 100}));
        sprite->setAnchor({0, 0});
        sprite->setBlend(blend);
        const Picture picture = draw(root);
        EXPECT_EQ(picture.at(25, 50), result) << static_cast<int>(blend);
        EXPECT_EQ(picture.at(75, 50), overNothing) << static_cast<int>(blend);
    }
}

TEST_F(RendererTest, keepsTheCornersOfANineSlice) {
    // Red corners of 10 points around a blue cross.
    Node drawing;
    drawing.add<ColorNode>(red, Size{30, 30});
    drawing.add<ColorNode>(blue, Size{10, 30})->setPosition(10, 0);
    drawing.add<ColorNode>(blue, Size{30, 10})->setPosition(0, 10);
    Snapshot snapshot(30, 30);
    snapshot.draw(drawing);
    const std::string file = testing::TempDir() + "nineslice.png";
    ASSERT_TRUE(snapshot.save(file));
    NineSlice slice(file);
    slice.setAnchor({0, 0});
    slice.setContentSize({100, 60});
    const Picture picture = draw(slice);
    // Plain stretching would make the corners 33 wide and 20 high, and the point 12, 5 would be
    // red. The point 50, 62 lies just above the slice's height of 60.
    for (const auto& [x, y, color] :
         {std::tuple{8, 8, red}, {91, 51, red}, {12, 5, blue}, {87, 30, blue}, {50, 62, nothing}}) {
        EXPECT_EQ(picture.at(x, y), color) << x << " " << y;
    }
    removeTree(file);
}

TEST_F(RendererTest, aSavedPictureComesBackAsItWas) {
    Node drawing;
    drawing.add<ColorNode>(Color{200, 100, 40, 51}, Size{100, 50});
    const std::string file = testing::TempDir() + "picture.png";
    Snapshot snapshot(100, 100);
    snapshot.draw(drawing);
    ASSERT_TRUE(snapshot.save(file));
    EXPECT_EQ(imageSize(file), (Size{100, 100}));
    Sprite sprite(file);
    sprite.setAnchor({0, 0});
    const Picture picture = draw(sprite);
    // An alpha of 51 is a fifth of 255, so 200, 100, 40 read back as 40, 20, 8. Saving and loading
    // must not multiply by alpha a second time.
    EXPECT_EQ(picture.at(50, 25), (Color{40, 20, 8, 51}));
    // The empty upper half would be coloured if the picture came back upside down.
    EXPECT_EQ(picture.at(50, 75), nothing);
    removeTree(file);
}

TEST_F(RendererTest, showsAPartOfAProgressBarFromTheLeft) {
    const std::string file = testing::TempDir() + "bar.png";
    Node drawing;
    drawing.add<ColorNode>(red, Size{100, 10});
    Snapshot snapshot(100, 10);
    snapshot.draw(drawing);
    ASSERT_TRUE(snapshot.save(file));
    ProgressBar* bar = scene->add<ProgressBar>(file);
    bar->setAnchor({0, 0});
    // Values above 100 are held at 100.
    bar->setPercent(200);
    EXPECT_EQ(bar->percent(), 100);
    bar->setPercent(20);
    bar->moveTo(1, 80);
    // 30 frames are half of the second, so the bar is halfway from 20 to 80 and ends at x 50.
    frames(30);
    const Picture picture = draw(*bar);
    EXPECT_EQ(picture.at(49, 5), red);
    EXPECT_EQ(picture.at(51, 5), nothing);
    removeTree(file);
}

TEST_F(RendererTest, differentSmallPicturesGoInOneCallAndAStillScreenInNone) {
    std::vector<std::uint8_t> pixels(32 * 32 * 4, 255);
    struct Icon : Node {
        std::shared_ptr<Texture> texture;
        void draw(Renderer& renderer) override { renderer.draw(*texture, {0, 0, 32, 32}); }
    };
    for (int i = 0; i < 300; ++i) {
        Icon* icon = scene->add<Icon>();
        // Each icon gets a texture of its own; a single call is possible only if the small
        // textures share a page.
        icon->texture = Texture::fromPixels(32, 32, pixels.data());
        icon->setPosition(static_cast<float>(i), 0);
    }
    EXPECT_TRUE(director.render());
    EXPECT_EQ(director.picture().calls.size(), 1u);
    // Nothing has changed since the last picture, so nothing is drawn; turning one icon is enough
    // to draw again.
    EXPECT_FALSE(director.render());
    scene->children()[0]->setRotation(5);
    EXPECT_TRUE(director.render());
}

TEST_F(RendererTest, shadersOfTheGameCompile) {
    const std::string folder = RESOURCES "/shader";
    files.appendSearchPath(RESOURCES "/");
    for (const std::string& name : listDirectory(folder)) {
        if (!name.ends_with(".fsh")) continue;
        // The shader is named without its ending of four characters, and 0 means that it didn't
        // load.
        EXPECT_NE(Renderer::loadShader(name.substr(0, name.size() - 4)), 0u) << name;
    }
}

// The sprite's picture has no file to be loaded from again, so its pixels must be kept or restored
// when the window goes.
TEST_F(RendererTest, picturesSurviveTheWindow) {
    const auto sprite = square(100, red);
    sprite->setAnchor({0, 0});
    window().close();
    director.render();
    ASSERT_TRUE(window().isOpen());
    EXPECT_EQ(draw(*sprite).at(50, 50), red);
}

TEST_F(RendererTest, reportsAMissingPictureOnce) {
    int faults = 0;
    const LogListener former = setLogListener([&](std::string_view, bool isFault) { faults += isFault; });
    Sprite sprite("missing/picture.png");
    // Asking again for the same missing picture must not report it a second time.
    sprite.setImage("missing/picture.png");
    setLogListener(former);
    EXPECT_EQ(faults, 1);
    EXPECT_EQ(imageSize("missing/picture.png"), Size());
    // A sprite without a picture still has to be drawable.
    draw(sprite);
}

TEST_F(RendererTest, whatIsLoadedAheadIsThereWhenItIsNeeded) {
    const TemporaryFolder folder;
    LogLines log;
    const std::string file = folder.path + "large.png", damaged = folder.path + "damaged.png",
                      missing = folder.path + "missing.png";
    Snapshot snapshot(700, 700);
    ColorNode fill(Color{200, 100, 50, 128}, {700, 700});
    snapshot.draw(fill);
    ASSERT_TRUE(snapshot.save(file));
    // The first 100 bytes of a PNG make a file that exists but can't be decoded.
    ASSERT_TRUE(writeFile(damaged, files.read(file)->substr(0, 100)));
    const auto colorOf = [&] {
        Sprite sprite(file);
        sprite.setAnchor({0, 0});
        return draw(sprite).at(50, 50);
    };
    const Color seen = colorOf();
    EXPECT_EQ(seen.alpha, 128);

    // Needed at once, while it is on its way.
    forgetTextures();
    Texture::loadAhead(file);
    // Drawing can't wait for later frames here: the picture must be complete at its first use,
    // with loading ahead still under way.
    EXPECT_EQ(colorOf(), seen);
    // Forgotten on its way, and asked for again.
    forgetTextures();
    for (int i = 0; i < 2; ++i) {
        for (const std::string& name : {file, damaged, missing}) Texture::loadAhead(name);
        // Only the first round is forgotten, so its late results meet the second request for the
        // same names.
        if (i == 0) forgetTextures();
    }
    while (Texture::isComing(file) || Texture::isComing(damaged)) frames(1);
    // With the file gone, the colour can come only from what was loaded ahead.
    ASSERT_TRUE(removeTree(file));
    EXPECT_EQ(colorOf(), seen);
    for (const std::string& name : {damaged, missing}) EXPECT_FALSE(Texture::load(name));
    // Each bad file was asked for ahead twice and then loaded directly, yet it is reported once.
    EXPECT_EQ(log.count("damaged picture"), 1);
    EXPECT_EQ(log.count("missing picture"), 1);
}

TEST_F(RendererTest, picturesFromOutsideMayHaveAnyResolution) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "printed.jpg";
    std::string jpeg =
        files.read(std::filesystem::absolute(RESOURCES "/pubImages/crusade/crusade_bg_1.jpg").string()).value_or("");
    // Makes sure that the file has the header whose bytes are changed below.
    ASSERT_EQ(jpeg.substr(6, 4), "JFIF");
    const Bitmap::Limits limits{1, 4096};
    // 65535 dots an inch, more than any decoder makes smaller.
    jpeg.replace(13, 5, "\1\xff\xff\xff\xff");
    ASSERT_TRUE(writeFile(file, jpeg));
    EXPECT_EQ(Bitmap::read(file, limits).width, 120);
    // The picture is 120 wide, so a limit of 100 refuses it.
    EXPECT_TRUE(Bitmap::read(file, {1, 100}).isEmpty()) << "larger than the graphics card can hold";
    ASSERT_TRUE(writeFile(file, jpeg.substr(0, jpeg.size() / 2)));
    EXPECT_TRUE(Bitmap::read(file, limits).isEmpty()) << "half a file";
}

TEST_F(RendererTest, whatIsShownBecomesAsFineAsTheWindow) {
    files.appendSearchPath(RESOURCES "/pubImages/ccbResources/");
    const auto shown = Texture::load("tick_button.png");
    ASSERT_TRUE(shown);
    const Size size = shown->size();
    // A copy, because the place of the shown texture changes below.
    const Texture::Place coarse = shown->place();
    EXPECT_EQ(coarse.pixelsPerPoint, 1);
    const auto resize = [&](int width, int height) {
        // The new frame size takes effect on textures only with the second call, and a finer
        // picture may need some frames to arrive. The size in points must not change, or layouts
        // would shift.
        director.setFrameSize(width, height);
        fitTexturesToWindow();
        while (Texture::isComing("tick_button.png")) frames(1);
        EXPECT_EQ(shown->size(), size);
    };
    resize(1920, 1300);
    // The frame is exactly twice as large each way as the one below, and the texture gets two
    // pixels a point.
    EXPECT_EQ(shown->place().pixelsPerPoint, 2);
    EXPECT_EQ(shown->place().width, 2 * coarse.width);
    resize(960, 650);
    EXPECT_EQ(shown->place().width, coarse.width);
}

TEST_F(RendererTest, aPictureThatAnUpdateBringsIsSeenAfterARestart) {
    const LogLines log;
    const TemporaryFolder folder;
    const std::string path = folder.path + "new.png";
    EXPECT_FALSE(Texture::load(path));
    ASSERT_TRUE(copyFile(RESOURCES "/pubImages/ccbResources/tick_button.png", path));
    // The failed load above may be remembered, so textures are forgotten before the new file is
    // asked for.
    forgetTextures();
    EXPECT_TRUE(Texture::load(path));
}

}  // namespace
