using System;

namespace DravGame.Skill;

/// <summary>What players see of a buff while it lasts. Whatever fails here leaves the buff alone.</summary>
public sealed class BuffEffect
{
    readonly CmtMgr cmtMgr = new();

    public void PlayEffect(BuffInstance buff)
    {
        try
        {
            IntrnalAttachBuffFx(buff);
            buff.Target.HudComp?.PlayBuffGizmo(buff);
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }

    public void Clear(BuffInstance buff)
    {
        try
        {
            cmtMgr.RemoveAll();
            buff.Target.HudComp?.StopBuffGizmo(buff);
        }
        catch (Exception failure)
        {
            MDebug.LogError("bug in cmtMgr.RemoveAll.");
            MDebug.LogError(failure);
        }
    }

    /// <summary>In the look of whoever brought the buff.</summary>
    void IntrnalAttachBuffFx(BuffInstance buff)
    {
        if (buff.Info.CmtID < 1) return;
        var info = new CinematicInfo { Owner = buff.Target, BuffCaster = buff.FromCharacter };
        cmtMgr.PlayCMT(buff.Info.CmtID, info, buff.FromCharacter?.Info.SkinInfo?.ID ?? 0);
    }
}
