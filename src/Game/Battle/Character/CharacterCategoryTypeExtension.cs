using System;

namespace DravGame;

/// <summary>From the script column of a character's row to its class.</summary>
public static class CharacterCategoryTypeExtension
{
    static readonly Func<Character>?[] constructors = Array.ConvertAll(Enum.GetValues<CharacterScriptType>(), ConstructorOf);

    /// <summary>Null for the values that are no kind of character.</summary>
    public static Character? CreateImplmention(this CharacterScriptType type) =>
        (uint)type < (uint)constructors.Length ? constructors[(int)type]?.Invoke() : null;

    /// <summary>The class bears the name of the value. Whatever needs no class of its own is a plain summon.</summary>
    static Func<Character>? ConstructorOf(CharacterScriptType type)
    {
        if (type is CharacterScriptType.None or CharacterScriptType.Count) return null;
        if (type is CharacterScriptType.Default) return static () => new Character();
        if (NamedClasses<Character>.Find(type.ToString()) is not { } special) return static () => new Summon();
        return () => (Character)Activator.CreateInstance(special)!;
    }
}
