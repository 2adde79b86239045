using System.Collections.Generic;

namespace DravGame.CharacterScript;

/// <summary>A unit that only stands there: it neither moves nor casts.</summary>
public sealed class EVE : Character
{
    public override void UpdateMainBodyNew(VFixedPoint dt, List<PlayerOper>? operList) { }
    public override void SetFaceDirection(VInt3 dir) => TurnActor(dir);
}
