namespace DravGame;

/// <summary>
/// Mode with a capture point and a gun turret, which helps the camp that has taken the turret's switch. The turret's AI raises the events about the turret.
/// </summary>
[ModeName("TurretDefenseOccupy")]
public sealed partial class TurretDefenseOccupy : OccupyMode
{
    /// <summary>Seconds before camps can take the turret's switch at which computer heroes set out for it.</summary>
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

    /// <summary>Sends the hero who is nearest to the turret's switch there, one of each camp.</summary>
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
