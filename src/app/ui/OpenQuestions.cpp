/*
 * Holds the questions that are still open and checks on every frame that each has its dialog in
 * the running scene, showing it again if not. An answer or forgetQuestions takes a question off
 * the list, and the timer stops itself once the list is empty.
 */
#include "app/ui/OpenQuestions.h"

#include <memory>
#include <vector>

#include "app/ui/TipDialog.h"

namespace {

struct Question {
    std::string text;
    std::function<void()> answer;
    TipDialog::Params look;
    // Weak, because the dialog's handler holds the question; two strong pointers would keep each
    // other alive.
    Weak<TipDialog> dialog;
};

std::vector<std::shared_ptr<Question>> questions;
GlobalTimer watch;

void show(const std::shared_ptr<Question>& question) {
    if (question->dialog) question->dialog->remove();
    const auto answer = [question] {
        // Taken off the list before the answer runs, so the timer does not bring the dialog back
        // and the answer may ask something new. The captured pointer keeps the question alive
        // meanwhile.
        std::erase(questions, question);
        question->answer();
    };
    question->dialog = showWindow(
        std::make_shared<TipDialog>(TipDialog::TYPE_CONFIRM, question->text, answer, nullptr, question->look));
}

void keepInView(double) {
    if (questions.empty()) return watch.stop();
    const Scene* scene = director.runningScene();
    if (!scene) return;
    for (const auto& question : questions)
        if (!question->dialog || question->dialog->parent() != scene) show(question);
}

}  // namespace

std::weak_ptr<void> askUntilAnswered(std::string text, std::function<void()> answer, std::string button) {
    TipDialog::Params look;
    look.confirmText = std::move(button);
    questions.push_back(std::make_shared<Question>(Question{std::move(text), std::move(answer), look, {}}));
    // Shows the question at once if a scene is running; otherwise the timer does so as soon as
    // there is one.
    keepInView(0);
    watch = director.everyFrame(keepInView);
    return questions.back();
}

void forgetQuestions() { questions.clear(); }
