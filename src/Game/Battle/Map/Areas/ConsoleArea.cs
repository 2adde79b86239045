namespace DravGame;

/// <summary>Area that only shows which camp holds it. The match decides what that means.</summary>
public sealed class ConsoleArea : PlayerOccupyArea
{
    public override AreaType GetAreaType() => AreaType.Console;
    public override void OnAreaActive() { }
    public override void OnAreaDisactive() { }
}
