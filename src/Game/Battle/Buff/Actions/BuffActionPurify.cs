namespace DravGame.Skill;

/// <summary>Buff effect that removes all buffs from the carrier that can be purified, its own included.</summary>
public sealed class BuffActionPurify : BuffActionBase
{
    public override void Run()
    {
        BuffMgr manager = Buff.Manager;
        Character target = Target;
        foreach (BuffInstance buff in BuffMgr.BuffsOf(target))
        {
            if (buff.Info.CanBePurified) manager.RemoveBuff(target, buff.Info.ID);
        }
    }
}
