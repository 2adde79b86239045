using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Framework;

namespace Wendar;

/// <summary>Converts materials and heroes to the numbers that sound events use for them.</summary>
public static class ZolvEnums
{
    public enum WallTags { DEFAULT, STONE, WOOD, METAL, GLASS }

    public enum FloorType { DEFAULT, STONE, WOOD, METAL, GLASS }

    public enum SoundCharacterClassIndex
    {
        Archer, Assasin, Bayonetta, Commando, Engineer, FlameThrower, Nurse, Robert, Shotgunner, Sniper, Spider, Shieldcat,
    }

    static readonly Dictionary<int, SoundCharacterClassIndex> charNameToIdxConventor = [];

    static ZolvEnums() => StaticState.OnReset(charNameToIdxConventor.Clear);

    /// <summary>Materials by the tag of the object that a shot hits.</summary>
    public static Dictionary<string, WallTags> WallTagsStr { get; } = new()
    {
        ["WallTags_DEFAULT"] = WallTags.DEFAULT,
        ["WallTags_STONE"] = WallTags.STONE,
        ["WallTags_WOOD"] = WallTags.WOOD,
        ["WallTags_METAL"] = WallTags.METAL,
        ["WallTags_GLASS"] = WallTags.GLASS,
    };

    /// <summary>
    /// The number that sound events use for each hero, by character id. It is the enumeration value with the name of the hero's original skin.
    /// </summary>
    public static Dictionary<int, SoundCharacterClassIndex> CharIDToIdxConventor
    {
        get
        {
            if (charNameToIdxConventor.Count == 0) ReadCharacters();
            return charNameToIdxConventor;
        }
    }

    /// <summary>Always returns the default material, since shots sound the same on all materials.</summary>
    public static WallTags GetWallParameterByStr(string tags) => WallTags.DEFAULT;

    static void ReadCharacters()
    {
        if (TableCharacterScriptable.Get() is not { } characters) return;
        string[] known = Enum.GetNames<SoundCharacterClassIndex>();
        foreach (var (id, character) in characters.GetAllData())
        {
            string? name = TableSkinScriptable.Get()?.GetData(character.OriginalSkinID)?.Name;
            int index = Array.FindIndex(known, one => one.Equals(name, StringComparison.OrdinalIgnoreCase));
            if (index >= 0) charNameToIdxConventor.Add(id, (SoundCharacterClassIndex)index);
        }
    }
}
