using System.Collections.Generic;

namespace DravGame;

// Keeps the dead of a match until they are revived or removed.
public sealed partial class CharacterManager
{
    public sealed class WaitingCharacterSet
    {
        public Character Target = null!;

        /// <summary>Seconds until the dead character is revived or removed.</summary>
        public VFixedPoint CountDown;

        /// <summary>Logic frame of the character's death. The countdown to the revival or removal begins with the next frame.</summary>
        public int TickStamp;
    }

    readonly List<WaitingCharacterSet> reviveList = [], recycleList = [];

    /// <summary>Dead heroes whom the rules of the mode do not revive.</summary>
    readonly List<Character> corpseList = [];

    public void ReviveCharacter(Character character)
    {
        character.OnJoinBattle(Engine.MapScript.GetCharacterRevivePos(character), VInt3.forward);
        character.SetVisibleRecursively(false);
        character.DidRevive();
    }

    /// <summary>Lets a player who is waiting for the revival be revived in the next update.</summary>
    public void RevivePlayer(int playerIndex)
    {
        if (FindWaiting(playerIndex) is { } waiting) waiting.CountDown = VFixedPoint.Zero;
    }

    /// <summary>Returns the seconds until the player's revival; -1 when the player is not waiting.</summary>
    public VFixedPoint GetRemainReviveTime(int playerIndex) => FindWaiting(playerIndex)?.CountDown ?? VFixedPoint.Create(-1);

    public static bool ListContains(List<WaitingCharacterSet> list, Character target)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (list[i].Target == target) return true;
        }
        return false;
    }

    public static void ListRemoveAll(List<WaitingCharacterSet> list, Character target)
    {
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (list[i].Target == target) list.RemoveAt(i);
        }
    }

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (dead.CanRevive) AddWaitToRevive(dead);
        else Add(recycleList, dead, dead.Info.Define.RecycleTime);
        if (killer is not null) dead.DieFunc?.Invoke(dead, killer);
    }

    void AddWaitToRevive(Character character)
    {
        VFixedPoint wait = Engine.MapScript.GetReviveWaitTime(character);
        if (Engine.MapScript.IsCharacterCanRevive(character)) Add(reviveList, character, wait);
        else if (!corpseList.Contains(character)) corpseList.Add(character);
    }

    void Add(List<WaitingCharacterSet> list, Character character, VFixedPoint wait)
    {
        if (!ListContains(list, character))
            list.Add(new WaitingCharacterSet { Target = character, CountDown = wait, TickStamp = Engine.Ticks });
    }

    void UpdateReviveList(VFixedPoint dt)
    {
        for (int i = 0; i < reviveList.Count;)
        {
            WaitingCharacterSet waiting = reviveList[i];
            if (!IsDue(waiting, dt)) i++;
            else
            {
                ReviveCharacter(waiting.Target);
                reviveList.Remove(waiting);
            }
        }
    }

    void UpdateRecycleList(VFixedPoint dt)
    {
        for (int i = 0; i < recycleList.Count;)
        {
            WaitingCharacterSet waiting = recycleList[i];
            if (!IsDue(waiting, dt)) i++;
            else
            {
                recycleList.RemoveAt(i);
                InternalRemoveCharacter(waiting.Target);
            }
        }
    }

    bool IsDue(WaitingCharacterSet waiting, VFixedPoint dt)
    {
        if (waiting.TickStamp == Engine.Ticks) return false;
        waiting.CountDown -= dt;
        return waiting.CountDown <= VFixedPoint.Zero;
    }

    WaitingCharacterSet? FindWaiting(int playerIndex)
    {
        for (int i = 0; i < reviveList.Count; i++)
        {
            if (reviveList[i].Target.PlayerIndex == playerIndex) return reviveList[i];
        }
        return null;
    }
}
