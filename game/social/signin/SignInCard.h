#pragma once
#include "engine/scene/Component.h"
#include "engine/services/ISignIn.h"

#include <string>
#include <vector>

class Text;
class Toggle;

// What a desktop shows in place of another network's sign-in: a card over everything that says it is a test.
// The player chooses one of the few people whom the game server knows, or cancels.
class SignInCard : public Component {
public:
    static AsyncResult<ISignIn::Answer> Ask(const std::string& provider,
                                            const std::vector<std::string>& permissions);

    void Close();

    void Fields(FieldList& f) override;

protected:
    void Destroyed() override { answer.Cancel(); }

private:
    Routine Open();
    void Choose(ISignIn::Account account);

    Ref<SceneObject> cover;
    Ref<SceneObject> person; // an example
    Ref<SceneObject> email;
    Ref<Toggle> isEmailShared;
    Ref<Text> message;
    std::string provider;
    std::vector<std::string> permissions;
    AsyncResult<ISignIn::Answer> answer;
};
