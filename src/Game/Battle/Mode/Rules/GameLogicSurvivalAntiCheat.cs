using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Reports the results of defeated enemies during the match, so that the server can compare what all clients saw. When an enemy camp
/// has no living player left, the results of all enemies who have died since the last report are sent.
/// </summary>
public sealed class GameLogicSurvivalAntiCheat : GameLogicBase
{
    readonly Queue<long> pendingVerifyIds = new(4);
    bool triggerVerify;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterDie.Register(OnEventDeath);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        BattleEvents.CharacterDie.Unregister(OnEventDeath);
    }

    public override void OnUpdateLate(VFixedPoint dt)
    {
        base.OnUpdateLate(dt);
        if (!triggerVerify) return;
        triggerVerify = false;
        while (pendingVerifyIds.TryDequeue(out long id)) BattleEvents.BattleCrowdVerify.Trigger(id);
    }

    void OnEventDeath(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (dead.Type != CharacterType.Player || Engine.CharacterMgr.GetPlayerInfo(dead.PlayerIndex) is not { } victim) return;
        if (Engine.CharacterMgr.GetPlayerInfo(Engine.Info.MainPlayerID)?.Camp == victim.Camp) return;
        if (!victim.IsAbort) pendingVerifyIds.Enqueue(victim.PlayerID);
        if (BattleUtilities.GetAlivePlayerCount(Engine, victim.Camp) < 1) triggerVerify = true;
    }
}
