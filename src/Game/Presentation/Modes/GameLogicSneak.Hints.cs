using System.Collections.Generic;

namespace DravGame;

// Marks the characters whom the player can strike by surprise now.
public sealed partial class GameLogicSneak
{
    const int CanSneakTip = 409;

    /// <summary>The cue on each hero whom the player can strike by surprise.</summary>
    readonly Dictionary<Character, Cinematic> sneakHints = [];

    void SneakHintCheck(Character player)
    {
        // The team still sees enemies for a hero who is down or dead, but that hero cannot strike.
        bool canStrike = player.Alive && !player.IsDying;
        for (int i = 0; i < stamps.Length; i++)
        {
            if (Engine.GetPlayerCharacter(i) is not { } victim) continue;
            int elapsed = stamps[i][player.PlayerIndex].SightConditionElapsed;
            bool isPossible = canStrike && MeetSneakNecessaryCondition(player, victim), isAllowed = MeetSneakSufficientCondition(player, victim);
            if (isPossible && elapsed >= sneakFxTriggerTicks) FadeInSneakHint(victim, isAllowed);
            else RemoveSneakHint(victim, atOnce: !isPossible || elapsed >= 1 || !isAllowed);
        }
    }

    void FadeInSneakHint(Character victim, bool isAllowed)
    {
        if (isAllowed) BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Survive_CanSneak, CanSneakTip);
        if (sneakHints.ContainsKey(victim) || victim.Actor.Live() is null) return;
        if (victim.EffectComp?.PlayCmt(GameConst.CmtSneakable) is { } hint) sneakHints.Add(victim, hint);
    }

    void RemoveSneakHint(Character victim, bool atOnce)
    {
        if (!sneakHints.Remove(victim, out Cinematic? hint)) return;
        if (atOnce) victim.EffectComp?.StopCmt(hint, true);
        else victim.EffectComp?.EndCmt(hint);
    }
}
