using System.Collections.Generic;

namespace DravGame;

/// <summary>Told of the characters that a <see cref="StoryTriggerArea"/> waits for.</summary>
public interface IStoryTriggerReceiver
{
    /// <summary>Called in every logic frame of a stay that is long enough.</summary>
    void OnCharacterStayIn(StoryTriggerArea triggerArea, Character character);
}

/// <summary>Reports when one of some characters has stayed in it for a while. They share one stay. Switched off it reports nobody.</summary>
public sealed class StoryTriggerArea : BaseArea
{
    /// <summary>Tells the receiver which area it was.</summary>
    public int ID;

    /// <summary>Seconds.</summary>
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
