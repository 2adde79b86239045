namespace DravGame;

/// <summary>Heals one camp and hurts the others.</summary>
public sealed class HealArea : BaseArea
{
    /// <summary>0 switches it off.</summary>
    public int Camp;

    /// <summary>Kept for the map's record: how much it heals stands in the buff's row.</summary>
    public float HPR = 200;

    public int HealBuffID = 286, AttackBuffID = 285;

    public override void Affect(Character character, VFixedPoint dt)
    {
        if (Camp != 0) character.Engine.BuffMgr.AddBuff(null, character, character.Camp == Camp ? HealBuffID : AttackBuffID, 0, false);
    }

    public override AreaType GetAreaType() => AreaType.Heal;
}
