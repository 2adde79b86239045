using Engine.Content;

namespace DravGame;

/// <summary>Reports once when a press has lasted long enough, and again when that press ends.</summary>
public sealed class LongPressEvent : HeldElement
{
    public float DurationThreshold = 1;
    public Listeners onLongPress = new(), onCancel = new();

    bool islongPressed;

    public override void OnFrame()
    {
        if (!IsHeld || islongPressed || HeldFor <= DurationThreshold) return;
        islongPressed = true;
        onLongPress.Call();
    }

    protected override void LetGo()
    {
        base.LetGo();
        if (!islongPressed) return;
        islongPressed = false;
        onCancel.Call();
    }
}
