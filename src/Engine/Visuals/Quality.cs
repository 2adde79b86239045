namespace Engine.Visuals;

/// <summary>What a device is asked to do for its picture. The game sets it, back ends go by it as far as they can.</summary>
public static class Quality
{
    /// <summary>No more than these are drawn.</summary>
    public static int FramesASecond { get; set; } = 60;

    /// <summary>0 is the cheapest.</summary>
    public static int Preset { get; set; }

    /// <summary>The dearest shaders that may be used.</summary>
    public static int ShaderDetail { get; set; } = 350;

    /// <summary>The first of a model's levels of detail that may be drawn; 0 is the finest.</summary>
    public static int FinestModel { get; set; }

    /// <summary>In pixels. A wider window shows the world magnified, and what lies over it as finely as ever.</summary>
    public static int WidestWorld { get; set; } = int.MaxValue;

    internal static void Reset() => (FramesASecond, Preset, ShaderDetail, FinestModel, WidestWorld) = (60, 0, 350, 0, int.MaxValue);
}
