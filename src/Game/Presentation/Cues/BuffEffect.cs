namespace DravGame.Skill;

/// <summary>The visible effects of a buff while it lasts.</summary>
public sealed class BuffEffect
{
    readonly CmtMgr cmtMgr = new();

    public void PlayEffect(BuffInstance buff)
    {
        IntrnalAttachBuffFx(buff);
        buff.Target.HudComp?.PlayBuffGizmo(buff);
    }

    public void Clear(BuffInstance buff)
    {
        cmtMgr.EndAll();
        buff.Target.HudComp?.StopBuffGizmo(buff);
    }

    /// <summary>Plays the buff's cue in the skin of the character who has cast the buff.</summary>
    void IntrnalAttachBuffFx(BuffInstance buff)
    {
        if (buff.Info.CmtID < 1) return;
        var info = new CinematicInfo { Owner = buff.Target, BuffCaster = buff.FromCharacter };
        cmtMgr.PlayCMT(buff.Info.CmtID, info, buff.FromCharacter?.Info.SkinInfo?.ID ?? 0);
    }
}
