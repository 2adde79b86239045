using DravGame.Framework;

namespace DravGame;

/// <summary>Shows what has just happened in the match, one notice after another.</summary>
public partial class NoticeManager : SingletonBehaviour<NoticeManager>
{
    /// <param name="senderIndex">The player whom the notice is about.</param>
    /// <param name="args">Of a kill the killer and the victim.</param>
    public void AddNotice(int noticeID, int senderIndex, NoticeType _type, params object?[] args) { }
}
