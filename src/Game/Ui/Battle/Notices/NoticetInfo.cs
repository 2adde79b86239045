using System;

namespace DravGame;

/// <summary>Players to whom a notice is shown.</summary>
public enum NoticeBroadcastType
{
    ToAll = 1,
    ToSameCamp = 2,
    ToSelf = 3,
}

/// <summary>A notice in the queue of notices about events of the match.</summary>
public sealed class NoticetInfo
{
    /// <summary>Notices of higher priority are shown first.</summary>
    public int Priority;

    /// <summary>Index of the player whom the notice is about.</summary>
    public int SenderIndex;

    /// <summary>Row in the table of notices; 0 for a notice of plain text.</summary>
    public int ID;

    public eStringTypeEnum StringType;
    public int StringId;

    /// <summary>Whether the notice is shown on the screen.</summary>
    public bool ShowFx;
    /// <summary>Whether the sound of the notice is played.</summary>
    public bool ShowSx;

    /// <summary>Values for the notice's text. For a kill, the killer and the victim.</summary>
    public object?[] Args = [];

    public NoticeType type;

    /// <summary>False as soon as the notice is out of date; it is then dropped unseen. Null for notices that stay true.</summary>
    public Func<bool>? IsCurrent;

    /// <summary>Game time at which the notice was created, in seconds.</summary>
    public float BirthTime;
}
