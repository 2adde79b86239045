namespace DravGame;

public enum NoticeType
{
    Common,
    KillEvent,
}
