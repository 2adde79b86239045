using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Skill;
using Engine.Basics;

namespace Game.Tests.Battle.Skill;

/// <summary>
/// Plays a hero like an experienced player: keeps the distance that suits the weapon, runs from side to side, looks for the enemy
/// behind cover, and uses every skill where it helps.
/// </summary>
sealed class Duellist
{
    const int Weapon = 1, Ultimate = 4;

    /// <summary>Degrees by which a good player misses the enemy, as a standard deviation.</summary>
    const float Spread = 4;
    /// <summary>Frames after which the player follows a movement of the enemy.</summary>
    const int Reaction = 2;

    static readonly VFixedPoint sight = VFixedPoint.Create(30);

    /// <summary>By id of a hero: the distance that it keeps from its enemy, and the distances from which it uses the skills in slots 2 to 4.</summary>
    static readonly Dictionary<int, (float Near, float Far, (float From, float To)[] Skills)> habits = new()
    {
        [1] = (8, 11, [(0, 10), (0, 11), (6, 14)]),
        [4] = (0, 2, [(0, 4.5f), (2.5f, 6.5f), (0, 8)]),
        [19] = (6, 9, [(3, 13), (0, 10), (0, 9)]),
    };

    readonly Match match;
    readonly System.Random random;
    readonly int player;
    readonly Character hero, enemy;
    readonly Queue<VInt3> seen = [];
    int side = 1, leg, idle;

    /// <summary>Slot of the button that the player holds down; 0 for none.</summary>
    int pressed;

    public Duellist(Match match, int player, System.Random random)
    {
        (this.match, this.player, this.random) = (match, player, random);
        (hero, enemy) = (Heroes.Of(match, player), Heroes.Of(match, 1 - player));
        idle = random.Next(8);
    }

    /// <summary>Plays the hero for one frame.</summary>
    public void Play()
    {
        bool sees = match.Engine.CalcCanCharacterAimAnother(hero, enemy, sight, false);
        Run(Way(enemy.Position), sees);
        seen.Enqueue(enemy.Position);
        if (seen.Count <= Reaction) return;
        Vec3 aim = Turned(Way(seen.Dequeue()), Spread * Normal(random));
        if (idle-- > 0) return;
        if (pressed > Weapon || pressed == Weapon && !sees) Use(pressed, InputType.Up, aim);
        else if (sees) Use(Choose(aim.Length), InputType.Drag, aim);
    }

    /// <summary>Returns a normally distributed random number: mostly between -1 and 1.</summary>
    public static float Normal(System.Random random) =>
        (float)(Math.Sqrt(-2 * Math.Log(1 - random.NextDouble())) * ExactMath.Cos(2 * Math.PI * random.NextDouble()));

    public static Vec3 Turned(Vec3 way, float degrees)
    {
        float sin = (float)ExactMath.Sin(degrees * Math.PI / 180), cos = (float)ExactMath.Cos(degrees * Math.PI / 180);
        return new Vec3(way.X * cos + way.Z * sin, 0, way.Z * cos - way.X * sin);
    }

    void Run(Vec3 way, bool sees)
    {
        var habit = habits[hero.CharacterID];
        if (leg-- <= 0) (side, leg) = (-side, sees ? random.Next(5, 19) : random.Next(25, 75));
        float ahead = sees ? way.Length > habit.Far ? 1.5f : way.Length < habit.Near ? -1 : 0 : way.Length > habit.Near ? 0.3f : -0.3f;
        match.Walk(player, new VInt3(way.Normalized * ahead + Turned(way.Normalized, 90 * side)));
    }

    int Choose(float distance)
    {
        if (hero.SkillComp.CurrentSkill is { Slot: > Weapon }) return Weapon;
        for (int slot = Ultimate; slot > Weapon; slot--)
        {
            var (from, to) = habits[hero.CharacterID].Skills[slot - 2];
            SkillCondition skill = hero.GetSkillBySlot(slot)!;
            if (distance >= from && distance <= to && skill.IsResourcesEnough() && skill.IsCoolDownFinish()) return slot;
        }
        return Weapon;
    }

    void Use(int slot, InputType phase, Vec3 aim)
    {
        // Skill 1902 builds a wall, which is to stand close in front of the hero.
        if (hero.GetSkillBySlot(slot)!.SkillID == 1902) aim = aim.Normalized * 2.5f;
        match.Use(player, slot, phase, new VInt3(Throws.AimAt(aim, hero, slot)));
        pressed = phase == InputType.Up ? 0 : slot;
    }

    Vec3 Way(VInt3 place) => (place - hero.Position).vec3 with { Y = 0 };
}
