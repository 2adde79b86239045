namespace DravGame;

/// <summary>Whom a notice is for.</summary>
public enum NoticeBroadcastType
{
    ToAll = 1,
    ToSameCamp = 2,
    ToSelf = 3,
}

/// <summary>A notice that waits for its turn.</summary>
public sealed class NoticetInfo
{
    /// <summary>The highest comes first.</summary>
    public int Priority;

    /// <summary>The player whom it is about.</summary>
    public int SenderIndex;

    /// <summary>Row of the table; 0 for a plain text.</summary>
    public int ID;

    public eStringTypeEnum StringType;
    public int StringId;

    /// <summary>It is seen, and it is heard.</summary>
    public bool ShowFx, ShowSx;

    /// <summary>Of a kill the killer and the victim.</summary>
    public object?[] Args = [];

    public NoticeType type;

    /// <summary>Seconds of game time.</summary>
    public float BirthTime;
}
