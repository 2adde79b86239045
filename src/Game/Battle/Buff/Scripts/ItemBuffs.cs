using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>What items do that rows cannot say.</summary>
sealed class ItemBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GeniusStone"] = static () => new GeniusStone(),
    };

    /// <summary>Wakes the talents of the level that the row names.</summary>
    sealed class GeniusStone : BaseBuffScript
    {
        public override void OnEnter() =>
            Target.Engine.MapScript?.GetLogicComponent<GameLogicInBattleTalents>()?.UnlockTalent(Target, (int)Arg(0).ToInt);
    }
}
