/*
 * Keeps two arrays by player index in step: playerInfos holds the data, players the hero in the
 * match. InternalAddPlayer stores the data and spawns the hero through InternalSpawnCharacter,
 * which fills the slot in players. UpdatePlayerInfo removes the old hero before it adds the new
 * one by that same path.
 */
namespace DravGame;

// Handles players who join, leave or change their hero.
public sealed partial class CharacterManager
{
    const int HangUpLevel = 2;

    public Character? InternalAddPlayer(PlayerInfo playerInfo, VInt3 position, VInt3 forward)
    {
        playerInfos[playerInfo.PlayerIndex] = playerInfo;
        // A ghost has its data stored but gets no hero, so callers must expect null here.
        if (playerInfo.Type == PlayerType.Ghost) return null;
        return InternalSpawnCharacter(new SpawnInfo
        {
            Type = CharacterType.Player,
            Id = playerInfo.CharacterID,
            Camp = playerInfo.Camp,
            CanRevive = true,
            Position = position,
            Forward = forward,
        }, playerInfo);
    }

    public void InternalRemovePlayer(int playerIndex)
    {
        if (GetPlayer(playerIndex) is not { } hero) return;
        BattleEvents.InBattlePlayerRemove.Trigger(hero);
        foreach (Character character in GetCharacters(CharacterType.All))
            character.OnRemovePlayer(playerIndex);
        for (int i = 0; i < hero.GetSummons().Count; i++) InternalRemoveCharacter(hero.GetSummons()[i]);
        BtAIManager.Instance.DealAICharacter(hero, false, AIType.HangUpAI, HangUpLevel);
        InternalRemoveCharacter(hero);
        // OnCharacterRemove leaves this slot alone, so it is cleared here, last; until then
        // GetPlayer still finds the hero.
        players[playerIndex] = null;
    }

    /// <summary>Replaces the hero of a player. The new hero stands where the old one stood.</summary>
    public Character? UpdatePlayerInfo(PlayerInfo info)
    {
        if ((uint)info.PlayerIndex >= (uint)players.Length) return null;
        playerInfos[info.PlayerIndex] = info;
        VInt3 position, forward;
        if (players[info.PlayerIndex] is { } old)
        {
            (position, forward) = (old.Position, old.FaceDirection);
            InternalRemovePlayer(info.PlayerIndex);
        }
        else position = Engine.MapScript.GetCharacterSpawnPos(info.Camp, out forward);

        // Null for a ghost, for example: the old hero is already gone by then, and no add event
        // follows.
        if (InternalAddPlayer(info, position, forward) is not { } hero) return null;
        BattleEvents.InBattlePlayerAdd.Trigger(hero);
        return hero;
    }
}
