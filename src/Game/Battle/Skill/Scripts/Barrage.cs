using System;
using System.Collections.Generic;

namespace DravGame.Skill.SkillScript;

/// <summary>Picks the nearest enemy heroes, and a moment later drops fire on the places where they stand then.</summary>
public sealed class Barrage : SkillScriptBase
{
    const int SummonID = 10078, MaxTargets = 5, FireBuffID = 6093, WarningCue = 60910, FireCue = 60911;

    static readonly VFixedPoint markerHeight = VFixedPoint.Create(0.2f), markerTime = VFixedPoint.Create(2);

    /// <summary>Enemy heroes on whom fire may be dropped, nearest first.</summary>
    readonly List<Character> Enemies = [];

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonID, poolCount, skinId);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame == 0)
        {
            FindEnemies();
            return true;
        }
        if (currentAttackFrame == 1)
        {
            for (int i = 0; i < Math.Min(Enemies.Count, MaxTargets); i++) Bombard(Enemies[i]);
        }
        Enemies.Clear();
        return false;
    }

    void FindEnemies()
    {
        // A cast that was cut short has left its enemies in the list.
        Enemies.Clear();
        foreach (Character player in Engine.GetCharacters(CharacterType.Player))
        {
            if (player.Camp == Caster.Camp || !player.Alive) continue;
            int place = Enemies.Count;
            while (place > 0 && DistanceTo(Enemies[place - 1]) > DistanceTo(player)) place--;
            Enemies.Insert(place, player);
        }
    }

    void Bombard(Character enemy)
    {
        VInt3 place = GroundBelow(enemy.Position) ?? enemy.Position;
        if (Build(SummonID, place.AddV3Y(markerHeight), markerTime) is not { } marker) return;
        FireBuff(marker, FireBuffID);
        PlayCue(WarningCue, marker);
        PlayCue(FireCue, marker);
    }
}
