namespace DravGame;

/// <summary>Heals one camp and hurts the others.</summary>
public sealed class HealArea : BaseArea
{
    /// <summary>Among the tips: that a strange camp hurts.</summary>
    public const int Warning = 607;

    /// <summary>0 switches it off.</summary>
    public int Camp;

    /// <summary>Kept for the map's record: how much it heals stands in the buff's row.</summary>
    public float HPR = 200;

    public int HealBuffID = 286, AttackBuffID = 285;

    public bool Hurts(Character character) => Camp != 0 && character.Camp != Camp;

    public override void Affect(Character character, VFixedPoint dt)
    {
        if (Camp != 0) character.Engine.BuffMgr.AddBuff(null, character, Hurts(character) ? AttackBuffID : HealBuffID, 0, false);
    }

    public override AreaType GetAreaType() => AreaType.Heal;
}
