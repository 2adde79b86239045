namespace DravGame;

/// <summary>Area that gives characters a buff while they are inside. Overlapping areas share one buff, which ends on leaving the last of them.</summary>
public sealed class AffectBuffArea : BaseArea
{
    static readonly VFixedPoint BuffDuration = VFixedPoint.Create(-1);

    public int AffectBuffId;

    public override void OnEnter(Character character)
    {
        Skill.BuffMgr buffs = character.Engine.BuffMgr;
        if ((buffs.FindBuff(character, AffectBuffId) ?? buffs.AddBuff(null, character, AffectBuffId, BuffDuration, 0, false)) is { } buff)
            buff.AreaRefCount++;
    }

    public override void OnExit(Character character)
    {
        Skill.BuffMgr buffs = character.Engine.BuffMgr;
        if (buffs.FindBuff(character, AffectBuffId) is { } buff && --buff.AreaRefCount < 1) buffs.RemoveBuff(character, AffectBuffId);
    }

    public override AreaType GetAreaType() => AreaType.AffectBuff;
}
