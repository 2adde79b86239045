namespace DravGame.Skill;

/// <summary>What players see of a buff while it lasts.</summary>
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

    /// <summary>Plays the buff's cue in the skin of whoever brought it.</summary>
    void IntrnalAttachBuffFx(BuffInstance buff)
    {
        if (buff.Info.CmtID < 1) return;
        var info = new CinematicInfo { Owner = buff.Target, BuffCaster = buff.FromCharacter };
        cmtMgr.PlayCMT(buff.Info.CmtID, info, buff.FromCharacter?.Info.SkinInfo?.ID ?? 0);
    }
}
