namespace DravGame;

/// <summary>Plays effects on the nodes of a model. In all arrays, entries with the same index belong to one effect.</summary>
public sealed class Cmt_Character_AnimationEvents : Cinematic
{
    const string FullScreenEffect = "FullScreenEffect";

    /// <summary>Seconds after which the cue ends.</summary>
    public float GlobalDestroyTime = 10;

    /// <summary>For each effect the seconds until it begins (X) and until it is hidden (Y; 0 for never).</summary>
    public Vec2[] DelayAndDestroyTime = [];

    /// <summary>For each effect the name or path of a node below the target, or "FullScreenEffect" to show the effect at the origin of the world.</summary>
    public string[] TargetPoints = [];

    protected override void OnStart()
    {
        if (TargetPoints.Length == Effects.Length && Effects.Length == DelayAndDestroyTime.Length)
            for (int i = 0; i < Effects.Length; i++) Begin(Effects[i], TargetPoints[i], DelayAndDestroyTime[i]);
        else MDebug.LogError("Effects; Delay And Destroy Time and Target Points should have same amount!");
        Func.FireEvent(GlobalDestroyTime, eEventType.DESTROY);
    }

    void Begin(SceneObject? effect, string point, Vec2 times)
    {
        if (point == FullScreenEffect) Func.Show(times.X, effect, Vec3.Zero, new Vec3(0, 0, 1));
        else if (Info.Target?.Placement.Find(point) is { } node) Func.Attach(times.X, effect, node.Object, default, node.Forward, true);
        else MDebug.LogError("界面的CMT参数错了,节点找不到，请联系Kelvo或Dunmir" + point);
        if (times.Y > 0) Func.SetEnable(times.Y, effect, false);
    }
}
