namespace DravGame.Skill;

/// <summary>Buff effect that gives the carrier experience. Experience that a hero gains merely because time passes is not shown.</summary>
public sealed class BuffActionAddExp : BuffActionBase
{
    public override void Run()
    {
        if (!Target.Alive)
        {
            Buff.Abort();
            return;
        }
        Character target = Target;
        int exp = (int)Buff.Manager.CalcBuffValue(target, Args!).Round().ToInt;
        bool isSalary = Type == BuffActionType.EXP_Salary;
        target.AddExp(exp, isSalary);
        if (isSalary && target.Type == CharacterType.Player) target.Engine.Stats.OnGainExpFromBuff(target, exp);
    }
}
