namespace DravGame.CharacterScript;

/// <summary>One thing that a trap or drone does until it goes over to the next.</summary>
public interface ISubState
{
    void OnEnter() { }
    void OnUpdate(VFixedPoint dt) { }
    void OnLeave() { }
}

/// <summary>The last state, in which the character dies.</summary>
public sealed class DieStateOn(Character character) : ISubState
{
    public void OnEnter() => character.Die(character, null, Character.DieType.normal);
}
