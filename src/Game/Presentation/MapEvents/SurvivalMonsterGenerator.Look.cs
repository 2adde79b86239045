using Engine.Motion;

namespace DravGame;

// Shows effects in the sky before monsters land.
public sealed partial class SurvivalMonsterGenerator
{
    static readonly string[] animNames = ["eff_KongTou_01", "eff_KongTou_02"];

    public SceneObject? PreShowEffect;

    /// <summary>Id of the cue that plays where a monster is going to land; 0 for none.</summary>
    public int PreShowCmtID = 10000044;

    readonly CmtMgr cmtMgr = new();
    Cinematic? preDropCmtInstance;

    public void SetEffectPosition(Vec3 pos)
    {
        if (PreShowEffect.Live() is { } effect) effect.Placement.Position = pos;
    }

    public void PlayEffectAnim(string animName) => PreShowEffect.Live()?.Get<ClipPlayer>()?.Play(animName);

    void ShowPreview()
    {
        SetEffectPosition(SpawnPos.vec3);
        PlayEffectAnim(animNames[0]);
        if (PreShowCmtID <= 0) return;
        preDropCmtInstance = cmtMgr.PlayCMT(PreShowCmtID, new CinematicInfo { TargetPos = SpawnPos.vec3, Target = PreShowEffect }, 0);
    }

    void ShowDrop() => PlayEffectAnim(animNames[1]);

    void EndPreview()
    {
        if (preDropCmtInstance is not null) cmtMgr.RemoveCmt(preDropCmtInstance, true);
        preDropCmtInstance = null;
    }
}
