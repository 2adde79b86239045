using System;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Engine.Basics;

namespace Game.Tests.Battle.Skill;

/// <summary>
/// Two heroes who fight one round after the other, on a bare floor or in the arena. Heroes do not die: one who has no health left
/// has lost the round, and is healed.
/// <code>
/// using var duel = new Duel(hero: 1, enemy: 4);
/// duel.Meet(Vec3.Zero, Vec3.Forward * 9);
/// while (duel.Loser is null) duel.Match.Step();
/// </code>
/// </summary>
sealed class Duel : IDisposable
{
    const int Arena = 1;

    public Duel(int hero, int enemy, bool inArena = false)
    {
        Match = new Match().Add(hero, camp: 1).Add(enemy, camp: 2);
        if (inArena) Match.OnMap(Arena);
        Match.Start();
        BattleEvents.CharacterTakeDamage.Register(Hit);
    }

    public Match Match { get; }
    public Character Hero => Heroes.Of(Match, 0);
    public Character Enemy => Heroes.Of(Match, 1);

    /// <summary>The first hero without health in this round; null as long as there is none.</summary>
    public Character? Loser { get; private set; }

    /// <summary>Damage that the enemy has taken in this round.</summary>
    public float Dealt { get; private set; }

    /// <summary>Starts a round: puts both heroes at their places, with full health and magazines and without energy.</summary>
    public void Meet(Vec3 hero, Vec3 enemy)
    {
        foreach (Projectile shot in Match.Engine.SkillMgr.Projectiles.ToArray()) shot.Terminate();
        foreach (Character wall in Hero.GetSummons().Concat(Enemy.GetSummons()).ToArray()) wall.Die(null, null, Character.DieType.normal);
        Prepare(0, hero, enemy);
        Prepare(1, enemy, hero);
        // In these frames the last cool-down of the previous round ends.
        Match.Step(10);
        (Loser, Dealt) = (null, 0);
    }

    public void Dispose() => Match.Dispose();

    void Prepare(int player, Vec3 place, Vec3 other)
    {
        Character hero = Heroes.Of(Match, player);
        hero.SkillComp.OnCharacterReset();
        hero.CurrHP = hero.MaxHP;
        hero.Info.Energy = VFixedPoint.Zero;
        hero.SetPosition(new VInt3(place));
        hero.SetFaceDirection(new VInt3(other - place).Normalize());
        Match.Stand(player);
    }

    void Hit(Character victim, Damage damage)
    {
        if (victim == Enemy) Dealt += damage.Amount.ToFloat;
        if (victim.Type != CharacterType.Player || victim.CurrHP > VFixedPoint.Zero) return;
        Loser ??= victim;
        victim.CurrHP = victim.MaxHP;
    }
}
