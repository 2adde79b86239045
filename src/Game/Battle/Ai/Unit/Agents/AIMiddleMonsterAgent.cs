namespace DravGame;

/// <summary>Agent of monsters that strike back, at night with a delay, and heal when left alone.</summary>
public sealed class AIMiddleMonsterAgent(string aiName, Character puppet) : AIAgent(aiName, puppet)
{
    readonly SelfCure cure = new(puppet);
    VFixedPoint delayAttackHoldTime, delayAttackWaitTime;

    public override void OnInit(int level)
    {
        base.OnInit(level);
        BattleEvents.InBattleDayNightSwitch.Register(OnDayNightSwitch);
    }

    public override void Destroy()
    {
        base.Destroy();
        BattleEvents.InBattleDayNightSwitch.Unregister(OnDayNightSwitch);
    }

    public override AIAttackUnit CreateAttackUnit() => new AIAttackUnitMiddleMonster(this, Puppet);

    public void InitIdle(VFixedPoint beAttackRememberTime) => AttackUnit.SetBeAttackRememberTime(beAttackRememberTime);
    public void Idle() { }

    public void InitDelayAttack() => delayAttackHoldTime = VFixedPoint.Zero;
    public void DelayAttack() => delayAttackHoldTime += Engine.Dt;
    public bool IsDelayAttackEnd() => delayAttackHoldTime > delayAttackWaitTime;

    public void CureSelf() => cure.Heal(VFixedPoint.One);

    void OnDayNightSwitch(int dayOrNight)
    {
        delayAttackWaitTime = VFixedPoint.Zero;
        if (dayOrNight != 0 && MapDataHolder.Instance.Live()?.GetMapEvent<DayAndNight>(EventType.DayAndNight) is { } time)
            delayAttackWaitTime = time.MonsterAttackDelayInNight;
    }
}
