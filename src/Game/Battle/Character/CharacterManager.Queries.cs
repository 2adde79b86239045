/*
 * Answers look-ups from the collections that the spawning and removing code maintains: a
 * dictionary by character index, arrays by player index, lists by camp and chains by type. The
 * collections are handed out themselves, not as copies, so a caller's loop can meet characters
 * that join or leave meanwhile.
 */
using System;
using System.Collections.Generic;
using System.Text;

namespace DravGame;

// Look-ups of characters and players. They return null when nothing is found.
public sealed partial class CharacterManager
{
    public Character? GetCharacter(int characterIndex) => allCharacters.GetValueOrDefault(characterIndex);
    public Dictionary<int, Character> GetAllCharacters() => allCharacters;

    public Character? GetPlayer(int playerIndex) => (uint)playerIndex < (uint)players.Length ? players[playerIndex] : null;
    public PlayerInfo? GetPlayerInfo(int playerIndex) => (uint)playerIndex < (uint)playerInfos.Length ? playerInfos[playerIndex] : null;
    /// <summary>
    /// An int argument picks the overload by player index, a long one this search by id; empty
    /// slots never match.
    /// </summary>
    public PlayerInfo? GetPlayerInfo(long playerId) => Array.Find(playerInfos, info => info?.PlayerID == playerId);

    public CharacterChain GetCharacterChain(CharacterType type) => characterChains[(int)type];
    public CharacterChain GetCharacters(CharacterType type) => GetCharacterChain(type);
    public Character? GetBegin(CharacterType type) => GetCharacterChain(type).Head;

    public Character? GetNext(Character? current, CharacterType type)
    {
        // The end is found by Tail, since the tail's own link may lead on into the next type's
        // chain. With one player P and one monster M, P.NextCharacter is M: the result for P is
        // null for Player but M for All.
        if (current is not null) return current == GetCharacterChain(type).Tail ? null : current.NextCharacter;
        MDebug.LogError("GetNext, current is null");
        return null;
    }

    public List<Character>? GetCharactersByCamp(int camp) => (uint)camp < (uint)campLists.Length ? campLists[camp] : null;

    /// <summary>True when the character's camp has more than one hero.</summary>
    public bool IsExistTeam(Character? character)
    {
        if (character is null || GetCharactersByCamp(character.Camp) is not { } team) return false;
        int heroes = 0;
        for (int i = 0; i < team.Count; i++)
        {
            if (team[i].Type == CharacterType.Player) heroes++;
        }
        return heroes > 1;
    }

    public void Dump(StringBuilder builder)
    {
        builder.Append("chars:");
        int start = builder.Length;
        foreach (Character character in GetCharacters(CharacterType.All)) character.Dump(builder);
        // Drops the first character written after the "chars:" label; the length check keeps the
        // label whole when nothing was dumped.
        if (builder.Length > start) builder.Remove(start, 1);
    }
}
