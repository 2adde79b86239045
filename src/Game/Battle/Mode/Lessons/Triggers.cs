namespace DravGame;

/// <summary>The player stands in it. Whoever else leaves it counts like him.</summary>
public sealed class AreaTrigger : BaseArea, ITrigger
{
    bool isTriggered;

    public override AreaType GetAreaType() => AreaType.Trigger;
    public override void OnEnter(Character character) => isTriggered |= character.IsMainChar;
    public override void OnExit(Character character) => isTriggered = false;
    public bool Check() => isTriggered;
}

/// <summary>The hero of a player has fallen, or is not there.</summary>
public sealed class PlayerDieTrigger : SceneComponent, ITrigger
{
    public int index;

    public bool Check() => BattleEngine.Current is { } engine && engine.GetPlayerCharacter(index) is not { Alive: true };
}

/// <summary>A player uses a skill.</summary>
public sealed class PlayerSkillTrigger : SceneComponent, ITrigger
{
    public int index, skillId;

    public bool Check() => BattleEngine.Current?.GetPlayerCharacter(index)?.CurrentSkill?.SkillID == skillId;
}
