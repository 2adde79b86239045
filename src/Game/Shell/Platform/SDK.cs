using DravGame.Framework;

namespace DravGame;

/// <summary>The account service with which players sign in.</summary>
public partial class SDK : Singleton<SDK>
{
    /// <summary>The client came through that distribution channel.</summary>
    public bool CheckChannel(string channelName) => false;

    public void StartLogin() { }
    public void StartIdCertification() { }
    public void QuitLogin() { }
}
