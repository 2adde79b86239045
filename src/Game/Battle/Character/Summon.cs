using System.Collections.Generic;

namespace DravGame;

/// <summary>A unit that a character has put into the match. It ignores operations of players and mostly lasts for a time only.</summary>
public class Summon : Character
{
    /// <summary>Seconds until the summon dies; 0 for unlimited.</summary>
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
