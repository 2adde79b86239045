namespace DravGame;

/// <summary>A part of the map that does something to those who stand in it.</summary>
public abstract partial class BaseArea : SceneComponent
{
    public void Enter(Character character) { }
    public void Exit(Character character) { }
}
