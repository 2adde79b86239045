using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>
/// Whom the shots of a cast have struck, in that order. It has room for sixteen; whoever comes after them takes the
/// first place.
/// </summary>
public sealed class HitList
{
    const int MaxHitTargets = 16;

    readonly List<int> indices = new(MaxHitTargets);

    /// <summary>0, which nobody has, while nobody is struck.</summary>
    public int First => indices.Count > 0 ? indices[0] : 0;

    public int Count => indices.Count;

    /// <summary>The index of a character, who may have left the match.</summary>
    public int this[int place] => indices[place];

    public bool Has(Character character) => indices.Contains(character.CharacterIndex);
    public void Clear() => indices.Clear();

    public void Add(Character character)
    {
        if (indices.Count < MaxHitTargets) indices.Add(character.CharacterIndex);
        else indices[0] = character.CharacterIndex;
    }
}
