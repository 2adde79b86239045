namespace DravGame;

/// <summary>Kinds of <see cref="BaseArea"/>, by the numbers that map records use.</summary>
public enum AreaType
{
    JumpBoard = 0,
    Grass = 1,
    Supply = 2,
    AffectBuff = 3,
    Conveyor = 4,
    Heal = 5,
    Occupy = 6,
    PlayerTrigDoor = 7,
    TimeTrigDoor = 8,
    TrigTrap = 9,
    ScreenGuideTrig = 10,
    StoryTrig = 11,
    SwitchCharactor = 12,
    PlayerTrigMovePlat = 13,
    TimeTrigMovePlat = 14,
    TransferGate = 15,
    SurvivalTransferGate = 16,
    Trigger = 17,
    Radar = 18,
    WatchTower = 19,
    Console = 20,
    GentlemanSquare = 21,
}
