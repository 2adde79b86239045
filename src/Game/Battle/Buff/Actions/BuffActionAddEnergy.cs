namespace DravGame.Skill;

/// <summary>Charges the carrier for its ultimate.</summary>
public sealed class BuffActionAddEnergy : BuffActionBase
{
    public override void Run()
    {
        if (Target.Alive) Target.Info.Energy += Buff.Manager.CalcBuffValue(Target, Args!).Round();
        else Buff.Abort();
    }
}
