#pragma once
// A client repeats a request, under the same number, when no answer reached it. What was granted then is not
// granted twice: the answer is kept, and told again.

#include <string>

class Call;

// False when this request was not answered before.
bool answerAgain(Call& call, const std::string& number);
void keepAnswer(const Call& call, const std::string& number);
