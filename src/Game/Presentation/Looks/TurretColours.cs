using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>Gives a map's gun turret the colour of the camp for which it fires. While it fires for no camp, it is white.</summary>
public sealed class TurretColours : SceneComponent
{
    public FigureView Figure = null!;

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.TurretEnterOccuped, camp => Figure.Coat = BattleEngine.Current is { } match ? SideColours.Of(match, camp) : Figure.Coat },
        { BattleEvents.TurretExitOccuped, Rest },
    };

    public override void OnEnabled()
    {
        Heard.Register();
        Rest();
    }

    public override void OnDisabled() => Heard.Unregister();

    void Rest() => Figure.Coat = Palette.Get("white");
}
