namespace DravGame;

/// <summary>
/// Mode with a capture point and a gun turret, which helps the camp that has taken the turret's switch. The turret's AI raises the events about the turret.
/// </summary>
[ModeName("TurretDefenseOccupy")]
public sealed partial class TurretDefenseOccupy : OccupyMode
{
    /// <summary>Computer heroes set out for the turret's switch this many seconds before it can be taken.</summary>
    const int WaySeconds = 5;

    /// <summary>Distance from the turret's switch, in units of the world, within which a human player counts as taking it.</summary>
    static readonly VFixedPoint atSwitch = VFixedPoint.Two;

    /// <summary>Distance from the turret's switch, in units of the world, within which the computer hero sent there no longer turns away from it.</summary>
    static readonly VFixedPoint nearSwitch = VFixedPoint.Create(5);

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

    /// <summary>
    /// Returns the position of the turret's switch for the computer hero of each camp who is nearest to it; null for all other heroes. Human players count only
    /// when they stand at the switch, since it is not known whether others will go there. Invisible heroes leave the switch to the others: two of them would
    /// both stand there for minutes, without seeing each other.
    /// </summary>
    public override VInt3? GoalOf(Character hero)
    {
        if (!isSwitchWorth || IsInvisible(hero) || OccupyConfig.TurretOccupyArea.Live() is not { } area) return null;
        VInt3 place = new(area.Position);
        VFixedPoint way = hero.Position.XZSqrDistance(place);
        foreach (Character mate in Engine.GetCharacters(CharacterType.Player))
        {
            if (mate == hero || !mate.Alive || !mate.SameCamp(hero)) continue;
            VFixedPoint matesWay = mate.Position.XZSqrDistance(place);
            if (matesWay < way && (mate.IsHangUpAI && !IsInvisible(mate) || matesWay < atSwitch * atSwitch)) return null;
        }
        return place;
    }

    /// <summary>
    /// Keeps the hero who has come to the turret's switch in the inner half of its area until a camp has taken it: a camp that leaves loses its progress.
    /// </summary>
    public override VInt3? PostOf(Character hero)
    {
        if (GoalOf(hero) is not { } place || hero.Position.XZSqrDistance(place) >= nearSwitch * nearSwitch) return null;
        VInt3 way = hero.Position - place, inner = new VInt3(OccupyConfig.TurretOccupyArea!.LocalScale) / VFixedPoint.Create(4);
        return place + new VInt3(FMath.Clamp(way.x, -inner.x, inner.x), way.y, FMath.Clamp(way.z, -inner.z, inner.z));
    }

    static bool IsInvisible(Character hero) => hero.IsStatsActive(CharacterStateType.Transparent);
}
