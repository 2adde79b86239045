namespace Engine.Ui;

/// <summary>
/// Belongs on an element that can disappear by itself, such as an offer that runs out, and that holds all its buttons. A press that comes too late for the
/// element then does not count for what lies below it.
/// </summary>
public sealed class Fleeting : SceneComponent
{
    public override void OnDisabled() => Pointers.Withdraw(Object);
}
