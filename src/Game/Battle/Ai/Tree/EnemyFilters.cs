using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Base class of enemy filters. A filter narrows the list of enemies that a <see cref="FindEnemy"/> has found, or picks a target from it. Several filters can
/// work on one list in turn.
/// </summary>
public abstract class Decorator(FindEnemy? beDecorator) : Component_FindEnemy
{
    protected FindEnemy Finder { get; private set; } = beDecorator!;
    protected Character? Target { get; set; }
    protected Character MainChar => Finder.GetMainChar();

    public void SetBeDecorator(FindEnemy beDecorator) => Finder = beDecorator;
    public sealed override List<Character> GetEnemyList() => Finder.GetEnemyList();

    /// <summary>Returns the target that the filter has picked; null for filters that only narrow the list of enemies.</summary>
    public Character? GetTarget() => Target;

    public sealed override void Progress()
    {
        Finder.Progress();
        Narrow(Finder.GetEnemyList());
    }

    protected abstract void Narrow(List<Character> enemies);
}

/// <summary>Base class of enemy filters that keep the enemies who pass a test. Tests run from the last enemy to the first.</summary>
public abstract class EnemyFilter(FindEnemy? beDecorator) : Decorator(beDecorator)
{
    protected override void Narrow(List<Character> enemies)
    {
        for (int i = enemies.Count - 1; i >= 0; i--)
        {
            if (!IsKept(enemies[i])) enemies.RemoveAt(i);
        }
    }

    protected abstract bool IsKept(Character enemy);
}

/// <summary>Enemy filter that keeps the enemies whom the character can hit now, and picks the first of them.</summary>
public sealed class EnemyCanBeAttacked(FindEnemy? beDecorator) : EnemyFilter(beDecorator)
{
    protected override void Narrow(List<Character> enemies)
    {
        base.Narrow(enemies);
        Target = enemies.Count > 0 ? enemies[0] : null;
    }

    protected override bool IsKept(Character enemy) => AttackReach.CanHit(MainChar, enemy);
}

/// <summary>
/// Enemy filter that compares distances from the character: it keeps the enemies who are nearer than one of the map's attack points. The limit is the distance
/// to that point times a ratio.
/// </summary>
public sealed class EnemyCloserThanAPT(FindEnemy? beDecorator, VFixedPoint ratio) : EnemyFilter(beDecorator)
{
    VFixedPoint ratio = ratio, farthest;

    public void SetRatio(VFixedPoint ratio) => this.ratio = ratio;

    protected override void Narrow(List<Character> enemies)
    {
        VInt3 point = MapDataHolder.Instance.Live()?.GetAttackDefensePoint(MainChar.Engine.RandomGenerator) ?? VInt3.zero;
        farthest = (point - MainChar.Position).sqrMagnitude * ratio * ratio;
        base.Narrow(enemies);
    }

    protected override bool IsKept(Character enemy) => enemy.Position.XZSqrDistance(MainChar.Position) <= farthest;
}

public sealed class EnemyJustPlayer(FindEnemy? beDecorator) : EnemyFilter(beDecorator)
{
    protected override bool IsKept(Character enemy) => enemy.Type == CharacterType.Player;
}

/// <summary>Enemy filter that removes the enemies who are at their own spawn point.</summary>
public sealed class EnemyNotInHome(FindEnemy? beDecorator) : EnemyFilter(beDecorator)
{
    protected override bool IsKept(Character enemy)
    {
        if (MapDataHolder.Instance.Live() is not { } map) return true;
        VFixedPoint range = VFixedPoint.Create(map.CampRange);
        return enemy.Position.XZSqrDistance(map.GetCampAlivePoint(enemy.Camp)) >= range * range;
    }
}

/// <summary>
/// Enemy filter that keeps a hero only if the searching character's level minus the hero's level lies within two limits. Keeps all characters without a player.
/// </summary>
public sealed class EnemyWithIOLevel(FindEnemy? beDecorator, int subLevel, int addLevel) : EnemyFilter(beDecorator)
{
    protected override bool IsKept(Character enemy) =>
        enemy.PlayerIndex < 0 || MainChar.Level >= enemy.Level + subLevel && enemy.Level + addLevel >= MainChar.Level;
}

/// <summary>Enemy filter that picks the player with the least health, or without players the monster or summon with the least health.</summary>
public sealed class EnemyLeastHP(FindEnemy? beDecorator) : Decorator(beDecorator)
{
    protected override void Narrow(List<Character> enemies)
    {
        Character? player = null, other = null;
        for (int i = 0; i < enemies.Count; i++)
        {
            Character enemy = enemies[i];
            if (enemy.Type == CharacterType.Player) player = Weaker(player, enemy);
            else if (enemy.Type is CharacterType.Monster or CharacterType.Summon) other = Weaker(other, enemy);
        }
        Target = player ?? other;
    }

    static Character Weaker(Character? known, Character enemy) => known is null || enemy.CurrHP < known.CurrHP ? enemy : known;
}

/// <summary>
/// Enemy filter that picks the character who has lately dealt the most damage to the AI's character, at any distance; without one, a random enemy.
/// </summary>
public sealed class RandomEnemy(FindEnemy? beDecorator) : Decorator(beDecorator)
{
    protected override void Narrow(List<Character> enemies)
    {
        Target = Finder.GetAi()?.GetAttackMeChar();
        if (Target is null && enemies.Count > 0) Target = enemies[MainChar.Engine.RandomGenerator.Range(0, enemies.Count)];
    }
}
