namespace DravGame;

/// <summary>Area that camps can capture, without any effect of its own.</summary>
public sealed class ConsoleArea : PlayerOccupyArea
{
    public override AreaType GetAreaType() => AreaType.Console;
    public override void OnAreaActive() { }
    public override void OnAreaDisactive() { }
}
