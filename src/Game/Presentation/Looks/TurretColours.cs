using Engine.Content;
using Engine.Visuals;

namespace DravGame;

/// <summary>Gives a map's gun turret the colour of the camp for which it fires. While it fires for no camp, it is white.</summary>
public sealed class TurretColours : SceneComponent
{
    public FigureView Figure = null!;

    /// <summary>Camp for which the turret fires; null for none.</summary>
    int? served;

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.TurretEnterOccuped, camp => served = camp },
        { BattleEvents.TurretExitOccuped, Rest },
    };

    public override void OnEnabled()
    {
        Heard.Register();
        Rest();
    }

    public override void OnFrame() =>
        Figure.Coat = served is { } camp && BattleEngine.Current is { } match ? SideColours.Of(match, camp) : Palette.Get("white");

    public override void OnDisabled() => Heard.Unregister();

    void Rest() => served = null;
}
