namespace DravGame.Skill;

/// <summary>Base class of energy bars, which fill by the actions of a hero and drain at each interval.</summary>
public abstract class EnergyBarBuff : BaseBuffScript
{
    readonly UIEventBuffEnergy eventEnergyArg = new();

    VFixedPoint MaxChargeNum => Arg(0);

    /// <summary>Energy that the bar loses at each interval.</summary>
    VFixedPoint ReduceRate => Arg(1);

    protected VFixedPoint EnergyNum { get; private set; }
    protected bool IsFull => EnergyNum == MaxChargeNum;

    /// <summary>True when the bar is shown beside the hero's name.</summary>
    protected virtual bool IsShown => true;

    public override void OnBuffInterval() => ReduceEnergy(ReduceRate);

    protected virtual void ChargeEnergy(VFixedPoint num)
    {
        EnergyNum = FMath.Min(EnergyNum + num, MaxChargeNum);
        ShowToViewer();
    }

    protected void ReduceEnergy(VFixedPoint num) => EnergyNum = FMath.Max(VFixedPoint.Zero, EnergyNum - num);

    protected void RoundEnergy() => EnergyNum = EnergyNum.Round();

    protected void Empty()
    {
        EnergyNum = VFixedPoint.Zero;
        ShowToViewer();
    }

    /// <summary>
    /// Shows the energy bar. The bar on the screen then drains by itself, at the rate that the event contains, and needs no call at each interval.
    /// </summary>
    public override void ShowToViewer()
    {
        if (!IsShown) return;
        eventEnergyArg.EnergyCurrent = (int)EnergyNum.ToInt;
        eventEnergyArg.EnergyMax = (int)MaxChargeNum.ToInt;
        eventEnergyArg.DecayPerSecend = -(int)ReduceRate.ToInt;
        eventEnergyArg.Target = Caster!;
        BattleEvents.MainPlayerBuffEnergy.Trigger(eventEnergyArg);
    }
}
