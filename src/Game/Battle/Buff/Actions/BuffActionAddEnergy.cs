namespace DravGame.Skill;

/// <summary>Buff effect that adds energy for the carrier's ultimate.</summary>
public sealed class BuffActionAddEnergy : BuffActionBase
{
    public override void Run()
    {
        if (Target.Alive) Target.Info.Energy += Buff.Manager.CalcBuffValue(Target, Args!).Round();
        else Buff.Abort();
    }
}
