using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>Watches a place for its owner. Its health shows the time that is left.</summary>
public sealed class ItemEye : Summon
{
    /// <summary>Seconds.</summary>
    public VFixedPoint Lifespan { get; set; }

    public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        base.Update(dt, null);
        if (Lifespan != VFixedPoint.Zero) CurrHP = GetlifeTime() / Lifespan * MaxHP;
    }
}
