/*
 * Animates the robot by swapping whole meshes instead of moving bones. CacEVE knows two poses,
 * idle and dead, and ignores all character parameters; EVEActor switches the pose on death and
 * revival. PlayClip only selects and rewinds a clip, so it may be called before the mesh view is
 * found, and OnLateFrame then advances the time and shows the mesh that is due.
 */
using System;
using Engine.Visuals;

namespace DravGame;

/// <summary>The EVE robot, animated by a sequence of meshes.</summary>
public sealed class CacEVE : CharAnimationCtrl
{
    /// <summary>
    /// Indexes into MeshClips, so the clips of the model must be stored in this order.
    /// </summary>
    const int Dead = 0, Idle = 1;

    MeshAnimationClip? animClip;

    public override void OnCreated()
    {
        CtrlType = AnimCtrlType.MeshAnim;
        animClip = Placement.Find("MeshAni_Robot")?.Object.Get<MeshAnimationClip>();
    }

    public override void OnFirstFrame() => SetIdle();
    /// <summary>
    /// Does not call the base method: the parameter caches are never filled here, so each of its
    /// setters would log an error.
    /// </summary>
    public override void Reset() => SetIdle();

    public void SetIdle() => animClip.Live()?.PlayClip(Idle);
    public void SetDead() => animClip.Live()?.PlayClip(Dead);

    public override bool IsCtrlReady() => animClip.Live() is not null;
    public override bool IsCtrlActive() => true;

    protected override void ApplyBoolParam(int param, bool value) { }
    protected override void ApplyIntParam(int param, int value) { }
    protected override void ApplyFloatParam(int param, float value) { }
    protected override void ApplyTriggerParam(int param) { }
    protected override void ResetTriggerParam(int param) { }
}

[Saved]
public sealed class MeshAnimClip
{
    public string Name = "";
    public Mesh[] Meshes = [];

    /// <summary>Time for which each mesh of the clip is shown, in units of 1 / <see cref="Fps"/> seconds.</summary>
    public float Length;

    public int Fps;
    public bool Loop;
}

/// <summary>Shows the meshes of an animation clip one after another.</summary>
public sealed class MeshAnimationClip : SceneComponent
{
    public MeshAnimClip[] MeshClips = [];

    /// <summary>Index of the clip that is played.</summary>
    public int ID { get; private set; } = 1;

    MeshView? mf;
    /// <summary>
    /// Seconds for which the clip has played, not the time at which it began.
    /// </summary>
    float initTime;
    int lastFrame;
    bool isStopped;

    public override void OnFirstFrame() => mf = Object.Get<MeshView>();

    public void PlayClip(int id)
    {
        ID = id;
        initTime = 0;
        lastFrame = 0;
        isStopped = false;
    }

    public override void OnLateFrame()
    {
        if (ID < 0 || ID >= MeshClips.Length || isStopped || mf.Live() is not { } view) return;
        var clip = MeshClips[ID];
        float step = clip.Length / clip.Fps, cycle = step * clip.Meshes.Length;
        // Rejects clips without meshes, length or Fps, whose cycle is 0, infinite or not a number.
        if (!(cycle > 0) || !float.IsFinite(cycle)) return;
        initTime += Clock.FrameTime;
        // With Length 3, Fps 30 and 10 meshes, a step is 0.1 s and a cycle 1 s, so 0.25 s gives
        // mesh 2. Min guards against rounding up to the mesh count.
        int frame = Math.Min((int)(initTime % cycle / step), clip.Meshes.Length - 1);
        // A lower number means that the cycle has begun again; a clip that does not loop then
        // keeps its last mesh.
        if (!clip.Loop && frame < lastFrame) isStopped = true;
        else
        {
            view.Mesh = clip.Meshes[frame];
            lastFrame = frame;
        }
    }
}
