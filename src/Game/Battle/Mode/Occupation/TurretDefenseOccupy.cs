namespace DravGame;

/// <summary>
/// Mode with a capture point and a gun turret, which helps the camp that has taken the turret's switch. The turret's AI raises the events about the turret.
/// </summary>
[ModeName("TurretDefenseOccupy")]
public sealed partial class TurretDefenseOccupy : OccupyMode
{
    /// <summary>Computer heroes set out for the turret's switch this many seconds before it can be taken.</summary>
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

    /// <summary>Returns the position of the turret's switch for the hero of each camp who is nearest to it; null for all other heroes.</summary>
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
