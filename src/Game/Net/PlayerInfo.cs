/*
 * Carries one player's match data between the wire record pb_battle_player and the game.
 * Deserialize fills an existing object from a message, Serialize builds a new message from the
 * fields, and CompareTo orders players by their index. IsAbort is in neither conversion, so
 * reading a message leaves it as it was.
 */
using System;
using DravNet;

namespace DravGame;

/// <summary>A player of a match, from which the character is created.</summary>
[Saved]
public sealed class PlayerInfo : IComparable
{
    /// <summary>Greatest length of a player's name in characters. Other clients may send longer ones, which would slow down each panel.</summary>
    const int LongestName = 64;

    public static readonly int[] EmptyGenius = [];

    public long PlayerID;
    public int PlayerIndex;
    public string PlayerName = "";
    public int Camp;
    public int CharacterID;
    public int skinID;
    public int rank_medal;
    public int FacelookID;
    public int[] GeniusList = EmptyGenius;
    public PlayerType Type = PlayerType.Player;
    public int ReviseLevel;
    public int AccountLevel;
    public bool IsAbort;

    public void Deserialize(pb_battle_player protocol)
    {
        PlayerID = protocol.id;
        PlayerIndex = protocol.index;
        // Just the exact name ROBOT gets the index added, so index 3 gives ROBOT3; sending that
        // name on and reading it again does not add the index twice.
        PlayerName = protocol.name == "ROBOT" ? "ROBOT" + protocol.index : DravUIUtility.Shortened(protocol.name, LongestName);
        Camp = protocol.camp;
        CharacterID = protocol.character_id;
        skinID = protocol.skin_id;
        rank_medal = protocol.rank_medal;
        FacelookID = protocol.facelook;
        GeniusList = [.. protocol.character_talent_list];
        // The cast does not check the number, so an unknown type is kept as an unnamed value.
        Type = (PlayerType)protocol.type;
        ReviseLevel = protocol.revise_level;
        AccountLevel = protocol.level;
    }

    public pb_battle_player Serialize()
    {
        var protocol = new pb_battle_player
        {
            id = PlayerID,
            index = PlayerIndex,
            name = PlayerName,
            camp = Camp,
            character_id = CharacterID,
            skin_id = skinID,
            rank_medal = rank_medal,
            facelook = FacelookID,
            type = (int)Type,
            revise_level = ReviseLevel,
            level = AccountLevel,
        };
        // The list has no setter, so it is filled here; a null GeniusList would throw.
        protocol.character_talent_list.AddRange(GeniusList);
        return protocol;
    }

    /// <summary>
    /// Null or an object of another type sorts before this player.
    /// </summary>
    public int CompareTo(object? obj) => obj is PlayerInfo other ? PlayerIndex.CompareTo(other.PlayerIndex) : 1;

    public override string ToString() =>
        $"player : {PlayerID} [\n\tcamp : {Camp}\n\tid : {CharacterID}\n\tindex : {PlayerIndex}\n"
        + $"\tname : {PlayerName}\n\tfacelook : {FacelookID}\n\tskillID : {skinID}\n]";
}
