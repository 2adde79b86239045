namespace DravGame;

/// <summary>Area that heals one camp and damages all others.</summary>
public sealed class HealArea : BaseArea
{
    const int HealBuff = 286, HurtBuff = 285;

    /// <summary>Camp that the area heals; 0 switches the area off.</summary>
    public int Camp;

    /// <summary>Strength of the healing in the map's record. Not used in matches, where the row of the healing buff says how much the area heals.</summary>
    public float HPR = 200;

    public int HealBuffID = HealBuff, AttackBuffID = HurtBuff;

    /// <summary>Whether a character stands in their own camp, which heals them.</summary>
    public static bool IsHealing(Character character) => character.Engine.BuffMgr.GetBuffCount(character, HealBuff) > 0;

    /// <summary>Whether a character stands in the camp of another team, which damages them.</summary>
    public static bool IsHurting(Character character) => character.Engine.BuffMgr.GetBuffCount(character, HurtBuff) > 0;

    public override void Affect(Character character, VFixedPoint dt)
    {
        if (Camp != 0) character.Engine.BuffMgr.AddBuff(null, character, character.Camp == Camp ? HealBuffID : AttackBuffID, 0, false);
    }

    public override AreaType GetAreaType() => AreaType.Heal;
}
