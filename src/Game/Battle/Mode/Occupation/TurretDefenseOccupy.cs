namespace DravGame;

/// <summary>
/// Point mode with a gun, which helps the camp that has taken its switch. The AI of the gun raises the events about it; the point
/// follows the usual rules.
/// </summary>
[ModeName("TurretDefenseOccupy")]
public sealed partial class TurretDefenseOccupy : OccupyMode
{
    /// <summary>Seconds before the switch can be taken at which computer heroes set out for it.</summary>
    const int WaySeconds = 5;

    bool isSwitchWorth;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.TurretChargeLeftTime.Register(left => isSwitchWorth = left <= WaySeconds);
        BattleEvents.TurretEnterOccuped.Register(_ => isSwitchWorth = false);
        this.CallSafely(static mode => mode.ShowTurret());
    }

    public override void OnTick(VFixedPoint dt)
    {
        base.OnTick(dt);
        this.CallSafely(static (mode, dt) => mode.UpdateCharge(dt.ToFloat), dt);
    }

    /// <summary>Sends the hero who is nearest to the gun's switch there, one of each camp.</summary>
    public override VInt3? GoalOf(Character hero)
    {
        if (!isSwitchWorth || OccupyConfig.TurretOccupyArea.Live() is not { } area) return null;
        VInt3 place = new(area.Position);
        VFixedPoint way = hero.Position.XZSqrDistance(place);
        foreach (Character mate in Engine.GetCharacters(CharacterType.Player))
        {
            if (mate != hero && mate.Alive && mate.SameCamp(hero) && mate.Position.XZSqrDistance(place) < way) return null;
        }
        return place;
    }
}
