using System.Collections.Generic;

namespace DravGame;

/// <summary>Shows a check mark for each skill that the player has used.</summary>
public sealed class SkillTicks : SceneComponent
{
    const int FirstSlot = 2;

    /// <summary>One check mark for each skill, in the order of the skills' slots.</summary>
    public List<SceneObject> ticks = [];

    public override void OnFrame()
    {
        if (BattleEngine.Current is not { State: BattleEngine.EState.Running } match || match.GetFocusedCharacter()?.CurrentSkill is not { } used) return;
        int number = used.Slot - FirstSlot;
        if (number >= 0 && number < ticks.Count) ticks[number].Active = true;
    }
}
