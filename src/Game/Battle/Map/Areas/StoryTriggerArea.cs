using System.Collections.Generic;

namespace DravGame;

/// <summary>Receives reports about the characters for whom a <see cref="StoryTriggerArea"/> waits.</summary>
public interface IStoryTriggerReceiver
{
    /// <summary>Called in every logic frame once a character has stayed inside the area long enough.</summary>
    void OnCharacterStayIn(StoryTriggerArea triggerArea, Character character);
}

/// <summary>
/// Area that reports when one of its <see cref="AffectedCharacters"/> has stayed inside for a while. They share one timer, which runs on as long as any of them
/// is inside. A disabled area reports nothing.
/// </summary>
public sealed class StoryTriggerArea : BaseArea
{
    /// <summary>ID by which the receiver of the area's reports recognises the area.</summary>
    public int ID;

    /// <summary>Seconds that a character must stay inside the area before it is reported.</summary>
    public float Delay;

    int firstTick, lastTick;

    public IStoryTriggerReceiver? StoryTriggerReceiver { get; set; }
    public List<Character> AffectedCharacters { get; } = [];

    public override AreaType GetAreaType() => AreaType.StoryTrig;

    public void Enable() => Switch(true);
    public void Disable() => Switch(false);

    public override void Affect(Character character, VFixedPoint dt)
    {
        if (!IsEnabled || !AffectedCharacters.Contains(character)) return;
        int now = character.Engine.Ticks;
        if (lastTick + 1 < now) firstTick = now;
        lastTick = now;
        if (now >= firstTick + (VFixedPoint.Create(Delay) / character.Engine.Dt).ToFloat) StoryTriggerReceiver?.OnCharacterStayIn(this, character);
    }

    void Switch(bool isOn)
    {
        IsEnabled = isOn;
        Object.Active = isOn;
    }
}
