namespace Engine.Visuals;

/// <summary>Graphics settings of the device. The game sets them, and back ends follow them as far as they can.</summary>
public static class Quality
{
    /// <summary>Largest number of frames that are drawn each second.</summary>
    public static int FramesASecond { get; set; } = 60;

    /// <summary>Number of the quality preset; 0 is the cheapest.</summary>
    public static int Preset { get; set; }

    /// <summary>Highest level of detail of the shaders that may be used; more expensive shaders have a higher level.</summary>
    public static int ShaderDetail { get; set; } = 350;

    /// <summary>The finest level of detail in which models may be drawn; 0 is the finest of all.</summary>
    public static int FinestModel { get; set; }

    /// <summary>Largest width in pixels at which the world is drawn. A wider window shows the world magnified, but canvases in full sharpness.</summary>
    public static int WidestWorld { get; set; } = int.MaxValue;

    internal static void Reset() => (FramesASecond, Preset, ShaderDetail, FinestModel, WidestWorld) = (60, 0, 350, 0, int.MaxValue);
}
