using System.Collections.Generic;
using DravGame.CharacterScript;

namespace DravGame;

/// <summary>Base class of the finder that lists a character's enemies, and of the filters that narrow this list.</summary>
public abstract class Component_FindEnemy
{
    public abstract void Progress();
    public abstract List<Character> GetEnemyList();
}

/// <summary>Lists the enemies in sight, in the order in which the match updates them. The list is kept until the caller asks for a new search.</summary>
public class FindEnemy(Character mainChar, BtAgentBase? ai) : Component_FindEnemy
{
    /// <summary>Character ID that computer players never attack. The present tables have no such character.</summary>
    const int SparedCharacter = 10046;

    readonly List<Character> enemyList = [];
    Character mainChar = mainChar;
    bool needFindEnemy = true;

    public override void Progress()
    {
        if (!needFindEnemy) return;
        needFindEnemy = false;
        enemyList.Clear();
        for (Character? other = mainChar.Engine.GetBegin(CharacterType.All); other is not null; other = mainChar.Engine.GetNext(other, CharacterType.All))
        {
            if (IsEnemy(mainChar, other)) enemyList.Add(other);
        }
    }

    public override List<Character> GetEnemyList() => enemyList;
    public void ProgressNextFrame() => needFindEnemy = true;
    public void SetMainChar(Character mainChar) => this.mainChar = mainChar;
    public Character GetMainChar() => mainChar;
    public BtAgentBase? GetAi() => ai;

    protected virtual bool IsEnemy(Character mainChar, Character other)
    {
        if (other.CharacterIndex == mainChar.CharacterIndex || other.SameCamp(mainChar) || !other.Alive || other.IsFalling) return false;
        if (other is Barrel || other.CharacterID == SparedCharacter || !other.IsExposedToCamp(mainChar.Camp)) return false;
        VFixedPoint sight = mainChar.UnscaledVRange;
        return (other.Position - mainChar.Position).sqrMagnitude < sight * sight;
    }
}

/// <summary>Lists all enemies, at any distance and out of sight, too.</summary>
public sealed class FindEnemyWithoutView(Character mainChar, BtBaseAI ai) : FindEnemy(mainChar, ai)
{
    protected override bool IsEnemy(Character mainChar, Character other) =>
        other.PlayerIndex != mainChar.PlayerIndex && !other.SameCamp(mainChar) && other.Alive && !other.IsFalling;
}
