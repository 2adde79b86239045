using System.Collections.Generic;

namespace DravGame;

// The summons of a character: other characters that it has put into the match.
public partial class Character
{
    readonly List<Character> summons = [];

    /// <summary>Owner of this summon, kept after the summon's death; null for all other characters.</summary>
    Character? creditor;

    /// <summary>Owner of a living summon; null for a dead one, and for all other characters.</summary>
    public Character? SummonOwner
    {
        get;
        set
        {
            field = value;
            creditor = value ?? creditor;
        }
    }

    /// <summary>
    /// The character that gets the credit for what this one does: for a summon its owner, even after the summon's death, since its buffs and projectiles may still
    /// work then.
    /// </summary>
    public Character Credited => creditor ?? this;

    /// <summary>True for a summon that is visible to all who see its owner.</summary>
    public bool InheritHostSight { get; set; }

    /// <summary>Returns the list of the character's summons itself, not a copy; oldest first.</summary>
    public List<Character> GetSummons() => summons;

    public void AddSummon(Character? summon)
    {
        if (summon is null || summons.Contains(summon)) return;
        summon.SummonOwner = this;
        summons.Add(summon);
    }

    public void RemoveSummon(Character? summon)
    {
        if (summon is null) return;
        summon.SummonOwner = null;
        summons.Remove(summon);
    }

    public int GetSummonCount<T>() where T : Character
    {
        int count = 0;
        for (int i = 0; i < summons.Count; i++)
        {
            if (summons[i] is T) count++;
        }
        return count;
    }

    /// <summary>Returns the character's summon of class T with that index, oldest first; null when there are fewer.</summary>
    public T? GetSummon<T>(int index) where T : Character
    {
        for (int i = 0; i < summons.Count; i++)
        {
            if (summons[i] is T summon && index-- == 0) return summon;
        }
        return null;
    }

    public T? CreateSummon<T>(int id, CharacterType type, bool inheritHostSight) where T : Character =>
        CreateSummon<T>(id, Position, FaceDirection, type, inheritHostSight);

    /// <summary>Spawns a summon. Null when its table row names another class than <typeparamref name="T"/>; the summon is in the match all the same.</summary>
    public T? CreateSummon<T>(int id, VInt3 position, VInt3 forward, CharacterType type, bool inheritHostSight) where T : Character =>
        Engine.CharacterMgr.Spawn(new CharacterManager.SpawnInfo
        {
            Type = type,
            Id = id,
            Camp = Camp,
            HostIndex = CharacterIndex,
            InheritHostSight = inheritHostSight,
            Position = position,
            Forward = forward,
        }) as T;
}
