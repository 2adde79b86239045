namespace DravGame;

/// <summary>Commands that travel with a player's operations of one frame.</summary>
public enum FrameOpCode : byte
{
    SwitchCharacter = 0,
    ReviceCharacter = 1,
    LoginOrLogout = 2,
    AbortBattle = 3,
    NegativeBattle = 4,
    SelectTalentBuff = 5,
    StartPickItem = 6,
    ActiveTrigger = 7,
    OccupyTrigger = 8,
    UseItem = 9,
    DropItem = 10,
    ReviveTeamPlayer = 11,
    StopReviveTeamPlayer = 12,
    StopPickItem = 13,
    SetMapMark = 14,
    AbortSkill = 15,
    SetViewBagFlag = 16,
}
