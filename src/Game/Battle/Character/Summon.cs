using System.Collections.Generic;

namespace DravGame;

/// <summary>Something that a character put up. It takes no player's operations and mostly lasts for a time only.</summary>
public class Summon : Character
{
    /// <summary>Seconds; 0 for unlimited.</summary>
    VFixedPoint lifeTime;

    int hostIndex;

    public VFixedPoint GetlifeTime() => lifeTime;
    public void SetLifeTime(VFixedPoint time) => lifeTime = time;

    public Character? GetHost() => Engine.CharacterMgr.GetCharacter(hostIndex);
    public void SetHost(int index) => hostIndex = index;

    public override void Update(VFixedPoint dt, List<PlayerOper>? operList)
    {
        base.Update(dt, null);
        if (lifeTime <= VFixedPoint.Zero) return;
        lifeTime -= dt;
        if (lifeTime <= VFixedPoint.Zero) Die(this, null, DieType.normal);
    }
}
