namespace DravGame.CharacterScript;

/// <summary>One state of a trap or drone.</summary>
public interface ISubState
{
    void OnEnter() { }
    void OnUpdate(VFixedPoint dt) { }
    void OnLeave() { }
}

/// <summary>Last state of a trap or drone, in which it dies.</summary>
public sealed class DieStateOn(Character character) : ISubState
{
    public void OnEnter() => character.Die(character, null, Character.DieType.normal);
}
