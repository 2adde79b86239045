using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>A device that watches a place for its owner. Its health bar shows how long it still lasts.</summary>
public sealed class ItemEye : Summon
{
    /// <summary>Seconds that the watching device lasts in all.</summary>
    public VFixedPoint Lifespan { get; set; }

    public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        base.Update(dt, null);
        if (Lifespan != VFixedPoint.Zero) CurrHP = GetlifeTime() / Lifespan * MaxHP;
    }
}
