namespace DravGame;

/// <summary>Only shows whose it is; what that means is up to the match.</summary>
public sealed class ConsoleArea : PlayerOccupyArea
{
    public override AreaType GetAreaType() => AreaType.Console;
    public override void OnAreaActive() { }
    public override void OnAreaDisactive() { }
}
