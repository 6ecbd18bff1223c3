/*
 * Starts the game's client on a temporary folder and lets a test drive it by hand. A test sends
 * requests or posts notifications, lets answers in with waitUntil(), moves the frames on with
 * letTimePass() and reads the outcome off the children of the running scene. The director, `http`
 * and `notifications` are globals that outlive a single test, so the destructor clears the last
 * two for the next one.
 */
#pragma once
// The game without a window, with a folder of its own. Its server is whatever address the test gives.

#include <gtest/gtest.h>

#include <chrono>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "app/Client.h"
#include "app/MyApp.h"
#include "app/ui/LoadingLayer.h"
#include "app/ui/OpenQuestions.h"
#include "app/ui/TipDialog.h"
#include "app/util/GameConf.h"
#include "app/util/PlatformUtil.h"
#include "platform/Files.h"
#include "platform/Http.h"
#include "platform/Settings.h"
#include "platform/host/StandInHost.h"
#include "scene/Director.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

class RunningGame : public testing::Test {
protected:
    RunningGame() { startAs("IOS_ORVEL_XM_EN"); }
    // The body runs while the members still live. They go afterwards in reverse order, the client
    // first and the folder last.
    ~RunningGame() override {
        http.cancelAll();
        notifications.clear();
    }

    void startAs(std::string_view edition) {
        // emplace() destroys a running client before it builds the next. The folder stays, so a
        // second start finds the files of the first.
        client.emplace(ClientOptions{.edition = std::string(edition), .data = folder.path, .resources = RESOURCES});
        MyApp::restart();
        // Tests of single requests go without the log-in.
        director.replaceAllScenes(std::make_shared<Scene>());
    }

    // Lets answers come in until the condition holds.
    template <class Condition>
    void waitUntil(Condition condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition() && std::chrono::steady_clock::now() < end) {
            client->hearOutside();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Asks once more, so that running out of time fails the test instead of hanging it. The
        // condition is called many times and must not change what it looks at.
        EXPECT_TRUE(condition());
    }
    void waitForAnswers() {
        waitUntil([] { return http.isIdle(); });
    }

    // What tips and dialogs over the running scene say, dialogs in square brackets.
    std::vector<std::string> shown() {
        std::vector<std::string> texts;
        for (const auto& node : director.runningScene()->children()) {
            if (auto* dialog = dynamic_cast<TipDialog*>(node.get()))
                texts.push_back("[" + static_cast<Label*>(dialog->find("desp"))->text() + "]");
            if (dynamic_cast<TipTextDialog*>(node.get())) texts.push_back(textIn(*node));
        }
        return texts;
    }
    void clearShown() {
        forgetQuestions();
        // Walks a copy, because remove() changes the list of children.
        for (const auto& node : std::vector(director.runningScene()->children())) node->remove();
    }
    // Taps the button of the dialog on top.
    void press() {
        letTimePass(1);
        Node* button = nullptr;
        // There is no break: the last child with such a button wins, as later children lie on top.
        for (const auto& node : director.runningScene()->children())
            if (Node* found = node->find("confirmItem")) button = found;
        ASSERT_TRUE(button);
        const Rect box = button->worldBox();
        const Vec2 middle{box.x + box.width / 2, box.y + box.height / 2};
        director.touchBegan(1, middle);
        letTimePass(0.1);
        director.touchEnded(1, middle);
    }
    void letTimePass(double seconds) {
        // Part of a frame counts as a whole one: 0.1 seconds are 6 frames, 0.01 seconds are one.
        for (int frame = 0; frame < seconds * 60; ++frame) director.advance(1.0 / 60);
    }
    bool isMasked() const { return director.runningScene()->childByTag(LoadingLayer::LOADINGLAYER_TAG) != nullptr; }

    TemporaryFolder folder;
    LogLines log;
    std::optional<Client> client;

private:
    static std::string textIn(const Node& node) {
        // A label ends the search in its branch even when its text is empty; the caller then tries
        // the next sibling.
        if (const auto* label = dynamic_cast<const Label*>(&node)) return label->text();
        for (const auto& child : node.children())
            if (std::string text = textIn(*child); !text.empty()) return text;
        return {};
    }
};
