using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>Gives a map's gun turret the colour of the camp for which it fires. While it fires for no camp, it is white.</summary>
public sealed class TurretColours : SceneComponent
{
    public FigureView Figure = null!;

    public override void OnFrame() => Figure.Coat = BattleEngine.Current is { MapScript: TurretDefenseOccupy { Served: { } camp } } match
        ? SideColours.Of(match, camp) : Palette.Get("white");
}
