namespace DravGame;

/// <summary>Characters in the order in which the engine runs them, newest first, linked through themselves.</summary>
public sealed class CharacterChain
{
    public Character? Head { get; set; }
    public Character? Tail { get; set; }

    public bool IsEmpty => Head is null || Tail is null;

    public void Add(Character character)
    {
        if (Head is null) Tail = character;
        else
        {
            character.NextCharacter = Head;
            Head.LastCharacter = character;
        }
        Head = character;
    }

    /// <summary>Does nothing for a character that is in no chain.</summary>
    public void Remove(Character character)
    {
        if (character is { NextCharacter: null, LastCharacter: null } && character != Head) return;
        if (Head == Tail) Head = Tail = null;
        else if (character == Tail)
        {
            Tail = character.LastCharacter;
            Tail!.NextCharacter = null;
        }
        else if (character == Head)
        {
            Head = character.NextCharacter;
            Head!.LastCharacter = null;
        }
        else
        {
            character.LastCharacter!.NextCharacter = character.NextCharacter;
            character.NextCharacter!.LastCharacter = character.LastCharacter;
        }
        character.NextCharacter = character.LastCharacter = null;
    }

    public Walk GetEnumerator() => new(this);

    /// <summary>Looks for the next one only when it is wanted, so that whoever joins or leaves meanwhile counts.</summary>
    public struct Walk(CharacterChain chain)
    {
        Character? current;

        public readonly Character Current => current!;

        public bool MoveNext()
        {
            current = current is null ? chain.Head : current == chain.Tail ? null : current.NextCharacter;
            return current is not null;
        }
    }
}
