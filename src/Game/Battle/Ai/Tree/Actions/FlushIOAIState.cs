using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame.AI.BTAction;

/// <summary>Whether a computer hero of the growth mode is active or sleeps. Heroes sleep while no human player is near.</summary>
public enum IOAIState { None, Enter_Active, Active, Enter_Sleep, Sleep }

/// <summary>Puts a computer hero to sleep while no human player is near, and wakes it.</summary>
public sealed class FlushIOAIState : BTActionBase
{
    /// <summary>All sleeping heroes of the match, by player index.</summary>
    static readonly Dictionary<int, Character> SleepCharacters = [];

    /// <summary>
    /// Units of the world added to a human player's range of sight to get the distance within which computer heroes stay awake. So large that practically all
    /// do.
    /// </summary>
    static readonly VFixedPoint ExtendVRange = VFixedPoint.Create(1000);

    Character? activeChar;

    static FlushIOAIState() => StaticState.OnReset(ClearSleepCharacterList);

    public FlushIOAIState(BtBaseAI ai) : base(ai) { }

    public IOAIState IOAIState { get; private set; }

    public static void ClearSleepCharacterList() => SleepCharacters.Clear();

    public static bool IsSleeping(Character character) => SleepCharacters.ContainsKey(character.PlayerIndex);

    public static void AddSleepChar(Character character)
    {
        SleepCharacters[character.PlayerIndex] = character;
        character.IsSleep = true;
    }

    public static void RemoveSleepChar(Character character) => RemoveSleepChar(character.PlayerIndex);

    public static void RemoveSleepChar(int playerIndex)
    {
        if (SleepCharacters.Remove(playerIndex, out Character? sleeper)) sleeper.IsSleep = false;
    }

    /// <summary>
    /// Returns the human player, dead or alive, who keeps the hero awake. Null once the computer plays for that player, or the player has left the match.
    /// </summary>
    public Character? GetActiveChar()
    {
        if (activeChar is { IsHangUpAI: true } || activeChar is not null && AIOwner.Engine.GetCharacter(activeChar.CharacterIndex) != activeChar)
            activeChar = null;
        return activeChar;
    }

    public bool IsActive() => IOAIState is IOAIState.Enter_Active or IOAIState.Active;
    public bool IsSleep() => IOAIState is IOAIState.Enter_Sleep or IOAIState.Sleep;
    public bool IsEnterActive() => IOAIState == IOAIState.Enter_Active;
    public bool IsEnterSleep() => IOAIState == IOAIState.Enter_Sleep;

    public override TreeStatus OnUpdate()
    {
        FlushState();
        return TreeStatus.Success;
    }

    public void FlushState()
    {
        if (FindPlayerNearby() is { } player)
        {
            activeChar = player;
            RemoveSleepChar(AIOwner);
            bool wasAsleep = IOAIState is IOAIState.None or IOAIState.Sleep;
            IOAIState = wasAsleep ? IOAIState.Enter_Active : IOAIState.Active;
        }
        else
        {
            if (!SleepCharacters.ContainsKey(AIOwner.PlayerIndex)) AddSleepChar(AIOwner);
            bool wasActive = IOAIState is IOAIState.None or IOAIState.Active;
            IOAIState = wasActive ? IOAIState.Enter_Sleep : IOAIState.Sleep;
        }
    }

    Character? FindPlayerNearby()
    {
        foreach (Character player in AIOwner.Engine.GetCharacters(CharacterType.Player))
        {
            if (!player.Alive || player.IsHangUpAI || player == AIOwner) continue;
            VFixedPoint reach = player.VRange + ExtendVRange;
            if ((AIOwner.Position - player.Position).sqrMagnitude < reach * reach) return player;
        }
        return null;
    }
}
