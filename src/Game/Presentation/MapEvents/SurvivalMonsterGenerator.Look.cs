using Engine.Motion;

namespace DravGame;

/// <summary>What is seen in the sky before monsters land.</summary>
public sealed partial class SurvivalMonsterGenerator
{
    static readonly string[] _animNames = ["eff_KongTou_01", "eff_KongTou_02"];

    public SceneObject? PreShowEffect;

    /// <summary>The cue at the landing point; 0 for none.</summary>
    public int PreShowCmtID = 10000044;

    readonly CmtMgr _cmtMgr = new();
    Cinematic? _preDropCmtInstance;

    public void SetEffectPosition(Vec3 pos)
    {
        if (PreShowEffect.Live() is { } effect) effect.Placement.Position = pos;
    }

    public void PlayEffectAnim(string animName) => PreShowEffect.Live()?.Get<ClipPlayer>()?.Play(animName);

    void ShowPreview()
    {
        SetEffectPosition(SpawnPos.vec3);
        PlayEffectAnim(_animNames[0]);
        if (PreShowCmtID <= 0) return;
        _preDropCmtInstance = _cmtMgr.PlayCMT(PreShowCmtID, new CinematicInfo { TargetPos = SpawnPos.vec3, Target = PreShowEffect }, 0);
    }

    void ShowDrop() => PlayEffectAnim(_animNames[1]);

    void EndPreview()
    {
        if (_preDropCmtInstance is not null) _cmtMgr.RemoveCmt(_preDropCmtInstance, true);
        _preDropCmtInstance = null;
    }
}
