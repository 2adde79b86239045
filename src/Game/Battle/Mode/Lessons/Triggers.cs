namespace DravGame;

/// <summary>Trigger of a lesson step: true while the player stands in the area. It also becomes false when any other character leaves the area.</summary>
public sealed class AreaTrigger : BaseArea, ITrigger
{
    bool isTriggered;

    public override AreaType GetAreaType() => AreaType.Trigger;
    public override void OnEnter(Character character) => isTriggered |= character.IsMainChar;
    public override void OnExit(Character character) => isTriggered = false;
    public bool Check() => isTriggered;
}

/// <summary>Trigger of a lesson step: true while the hero of a player is dead or missing.</summary>
public sealed class PlayerDieTrigger : SceneComponent, ITrigger
{
    public int index;

    public bool Check() => BattleEngine.Current is { } engine && engine.GetPlayerCharacter(index) is not { Alive: true };
}

/// <summary>Trigger of a lesson step: true while a player uses a certain skill.</summary>
public sealed class PlayerSkillTrigger : SceneComponent, ITrigger
{
    public int index, skillId;

    public bool Check() => BattleEngine.Current?.GetPlayerCharacter(index)?.CurrentSkill?.SkillID == skillId;
}
