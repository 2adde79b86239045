using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>
/// Lists the characters whom the shots of a cast have hit, in the order of the hits. The list has room for sixteen; when it is full, each further character
/// replaces the first entry.
/// </summary>
public sealed class HitList
{
    const int MaxHitTargets = 16;

    readonly List<int> indices = new(MaxHitTargets);

    /// <summary>Character index of the first character in the list; 0 for an empty list, since no character has that index.</summary>
    public int First => indices.Count > 0 ? indices[0] : 0;

    public int Count => indices.Count;

    /// <summary>Returns the character index at a place of the list. The character may have left the match.</summary>
    public int this[int place] => indices[place];

    public bool Has(Character character) => indices.Contains(character.CharacterIndex);
    public void Clear() => indices.Clear();

    public void Add(Character character)
    {
        if (indices.Count < MaxHitTargets) indices.Add(character.CharacterIndex);
        else indices[0] = character.CharacterIndex;
    }
}
