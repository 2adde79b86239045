namespace DravGame.Skill;

/// <summary>A bar that fills with what its hero does, and drains at each interval. It is shown beside the hero's name.</summary>
public abstract class EnergyBarBuff : BaseBuffScript
{
    static readonly UIEventBuffEnergy eventEnergyArg = new();

    VFixedPoint energyNum;

    VFixedPoint MaxChargeNum => Arg(0);

    /// <summary>At each interval.</summary>
    VFixedPoint ReduceRate => Arg(1);

    protected bool IsFull => energyNum == MaxChargeNum;

    public override void OnEnter() => NotifyUI();

    public override void OnBuffInterval()
    {
        if (ReduceRate > VFixedPoint.Zero) energyNum = FMath.Max(VFixedPoint.Zero, energyNum - ReduceRate);
    }

    protected void ChargeEnergy(VFixedPoint num)
    {
        energyNum = FMath.Min(energyNum + num, MaxChargeNum);
        NotifyUI();
    }

    protected void Empty()
    {
        energyNum = VFixedPoint.Zero;
        NotifyUI();
    }

    /// <summary>Between two events the bar drains by itself.</summary>
    void NotifyUI()
    {
        eventEnergyArg.EnergyCurrent = (int)energyNum.ToInt;
        eventEnergyArg.EnergyMax = (int)MaxChargeNum.ToInt;
        eventEnergyArg.DecayPerSecend = -(int)ReduceRate.ToInt;
        eventEnergyArg.Target = Caster!;
        BattleEvents.MainPlayerBuffEnergy.Trigger(eventEnergyArg);
    }
}
