#pragma once
// Questions that the player has to answer whatever happens on the stage: a screen that comes or goes under one does
// not take it away.

#include <functional>
#include <memory>
#include <string>

// One button; without a caption it shows a tick. The result expires with the question.
std::weak_ptr<void> askUntilAnswered(std::string text, std::function<void()> answer, std::string button = "");
// A soft restart begins without any.
void forgetQuestions();
