using Engine.Motion;

namespace DravGame;

// Shows the light of a gate, the progress bar above it while it is used, and the ring above it while it cannot be used.
public sealed partial class TransferGateArea
{
    const int DepartureCue = 10000024, ArrivalCue = 10000023;

    /// <summary>Effect at the place where a character comes out of the gate.</summary>
    public SceneObject? EndTransEffect;

    readonly CmtMgr cues = new();
    AreaGauge? gauge;
    bool? isShownOpen;

    void PreloadCues()
    {
        if (!PoolManager.PreLoadSceneObj) return;
        CmtMgr.Preload(DepartureCue, 0, 4, 0);
        CmtMgr.Preload(ArrivalCue, 0, 4, 0);
    }

    void CreateHud(BattleEngine engine) => gauge = new AreaGauge(this, engine);
    void ShowProgress(float? share) => gauge?.ShowProgress(share);
    void ShowRest(float? share) => gauge?.ShowRest(share);

    void ShowOpen(bool isOpen)
    {
        if (isShownOpen == isOpen) return;
        isShownOpen = isOpen;
        Object.Get<ClipPlayer>()?.Play(isOpen ? "Dy_Portal_Active" : "Dy_Portal_Disable");
    }

    void PlayDeparture()
    {
        ShowOpen(false);
        if (EndTransEffect.Live() is { } effect) effect.Active = false;
        cues.PlayCMT(DepartureCue, new CinematicInfo { Target = Object }, 0);
    }

    void PlayArrival(Vec3 place)
    {
        if (EndTransEffect.Live() is { } effect)
        {
            effect.Placement.Position = place;
            effect.Active = true;
        }
        cues.PlayCMT(ArrivalCue, new CinematicInfo { TargetPos = place }, 0);
    }
}
