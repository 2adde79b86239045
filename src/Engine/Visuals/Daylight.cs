namespace Engine.Visuals;

/// <summary>
/// The light of a scene: a sun that shines along its object's forward direction, the light of the sky and what the ground reflects.
/// A scene without this component has the light of a clear afternoon.
/// </summary>
public sealed class Daylight : SceneComponent
{
    static readonly Vec3 afternoon = new Vec3(-0.45f, 0.78f, -0.43f).Normalized;

    public Colour Sun = new(0.6f, 0.55f, 0.44f), Sky = new(0.6f, 0.64f, 0.72f), Ground = new(0.48f, 0.46f, 0.5f);

    /// <summary>Direction to the sun, with length 1.</summary>
    public static Vec3 ToSun { get; private set; } = afternoon;

    public override void OnEnabled() => Shine(-Placement.Forward, Sun, Sky, Ground);
    public override void OnLateFrame() => Shine(-Placement.Forward, Sun, Sky, Ground);
    public override void OnDisabled() => Clear();

    internal static void Clear()
    {
        var plain = new Daylight();
        Shine(afternoon, plain.Sun, plain.Sky, plain.Ground);
    }

    static void Shine(Vec3 toSun, Colour sun, Colour sky, Colour ground)
    {
        ToSun = toSun;
        ShaderValues.Global.Vectors["toSun"] = toSun;
        ShaderValues.Global.Colours["sunLight"] = sun;
        ShaderValues.Global.Colours["skyLight"] = sky;
        ShaderValues.Global.Colours["groundLight"] = ground;
    }
}
