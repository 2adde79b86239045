namespace DravGame;

// Starts the buffs that act at a place of the map for part of the match. Each has an invisible character as its carrier.
public sealed partial class SceneDataMgr
{
    /// <summary>Character ID of the invisible carriers of buffs that act at a place. Any row of the character table would do.</summary>
    const int CarrierID = 1;

    static readonly VFixedPoint endless = VFixedPoint.Create(-1);

    public void InitBattleBuffs(BattleEngine engine)
    {
        foreach (BattleBuffConfig plan in MapData!.BattleBuffs)
        {
            VFixedPoint begin = VFixedPoint.Create(plan.BeginTime), duration = VFixedPoint.Create(plan.FinishTime) - begin;
            if (plan.Center is not { } place || duration <= VFixedPoint.Zero || Skill.BuffMgr.GetBuffInfo(plan.BuffId) is null) continue;
            VInt3 centre = new(place.Position), forward = new(place.Forward);
            engine.Timer.SetTimer(begin, () => FireBattleBuff(engine, centre, forward, plan.BuffId, duration));
        }
    }

    public void FireBattleBuff(BattleEngine engine, VInt3 center, VInt3 forward, int id, VFixedPoint duration)
    {
        if (engine.CharacterMgr.Spawn(CarrierID, 0, CharacterType.Virtual, center, forward, true) is not { } carrier) return;
        carrier.TurnOnState(CharacterStateType.Untargettable, endless);
        carrier.TurnOnState(CharacterStateType.Transparent, endless);
        carrier.TurnOnState(CharacterStateType.DepositMove, endless);
        engine.BuffMgr.AddBuff(null, carrier, id, duration, 0, true);
        engine.Timer.SetTimer(duration, () => carrier.Die(null, null, Character.DieType.normal));
    }
}
