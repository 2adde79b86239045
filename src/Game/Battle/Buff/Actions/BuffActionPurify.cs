namespace DravGame.Skill;

/// <summary>Frees the carrier of every buff that can be purified, this one included.</summary>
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
