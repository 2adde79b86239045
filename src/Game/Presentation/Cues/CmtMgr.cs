namespace DravGame;

/// <summary>Plays effect cues.</summary>
public partial class CmtMgr
{
    public static void Preload(int id, int skinId, int count, int max) { }

    public Cinematic? PlayCMT(int id, CinematicInfo info, int skinId) => null;
    public void RemoveCmt(Cinematic _kCmt, bool forceRelease) { }
    public void RemoveAll() { }
}
