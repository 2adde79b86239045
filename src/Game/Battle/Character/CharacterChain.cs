namespace DravGame;

/// <summary>A linked list of characters in the order in which the engine updates them, newest first. The links are fields of the characters.</summary>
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

    /// <summary>Removes a character from the chain. Does nothing when the character is in no chain.</summary>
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

    /// <summary>Enumerator that looks up the next character only when it is asked for, so that characters may join or leave during the loop.</summary>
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
