using System;

namespace DravGame;

/// <summary>Creates characters of the class that the script column of their table row names.</summary>
public static class CharacterCategoryTypeExtension
{
    static readonly Func<Character>?[] constructors = Array.ConvertAll(Enum.GetValues<CharacterScriptType>(), ConstructorOf);

    /// <summary>Creates a character for a value of the script column; null for None and Count, which name no class.</summary>
    public static Character? CreateImplmention(this CharacterScriptType type) =>
        (uint)type < (uint)constructors.Length ? constructors[(int)type]?.Invoke() : null;

    /// <summary>Returns the constructor of the class that the script column's value names, or of a plain summon when there is no such class.</summary>
    static Func<Character>? ConstructorOf(CharacterScriptType type)
    {
        if (type is CharacterScriptType.None or CharacterScriptType.Count) return null;
        if (type is CharacterScriptType.Default) return static () => new Character();
        if (NamedClasses<Character>.Find(type.ToString()) is not { } special) return static () => new Summon();
        return () => (Character)Activator.CreateInstance(special)!;
    }
}
