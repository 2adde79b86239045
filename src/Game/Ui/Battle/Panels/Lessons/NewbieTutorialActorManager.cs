/*
 * Drives the animator of a lesson's speaker through a flag and a number. Enabling starts at Idle,
 * and two seconds later RandomChat begins to pick expressions and schedule itself again.
 */
using Engine.Motion;

namespace DravGame;

/// <summary>Changes the expression of a lesson's speaker now and then.</summary>
public sealed class NewbieTutorialActorManager : SceneComponent
{
    /// <summary>
    /// The order matters, because SetChatEmotion passes the value on as a number: Angry sends 3.
    /// </summary>
    public enum ChatEmotionType { Idle, Helpless, Normal, Angry }

    static readonly int chat = StateAnimator.Hash("Chat"), chatType = StateAnimator.Hash("ChatType");

    public ChatEmotionType[] randomEmotions = [];

    StateAnimator? animator;
    DelayedCall? next;

    /// <summary>Game time until which the speaker keeps the current expression, in seconds.</summary>
    float nextEmotionCounter;

    public override void OnCreated() => animator = Object.Get<StateAnimator>();

    public override void OnEnabled()
    {
        SetChatEmotion(ChatEmotionType.Idle);
        ChangeIn(2);
    }

    public void SetChatEmotion(ChatEmotionType type)
    {
        animator?.SetBool(chat, type != ChatEmotionType.Idle);
        animator?.SetInt(chatType, (int)type);
    }

    public void RandomChat()
    {
        if (randomEmotions.Length > 0) SetChatEmotion(randomEmotions[Chance.Range(0, randomEmotions.Length)]);
        ChangeIn(Chance.Range(2, 3.5f));
    }

    /// <summary>
    /// Calls within 1.5 to 2.5 seconds of the last effective one do nothing. RandomChat ignores
    /// this limit.
    /// </summary>
    public void NormalEmotionChat()
    {
        if (Clock.GameTime < nextEmotionCounter) return;
        SetChatEmotion(ChatEmotionType.Normal);
        nextEmotionCounter = Clock.GameTime + Chance.Range(1.5f, 2.5f);
    }

    public void ResetAnimation() => SetChatEmotion(ChatEmotionType.Idle);

    void ChangeIn(float seconds)
    {
        // Without this, enabling again while a call is pending would leave two chains running.
        next?.Cancel();
        next = Later(seconds, RandomChat);
    }
}
