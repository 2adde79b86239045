using Engine.Visuals;

namespace Desktop;

/// <summary>Adds a camera to a scene that has none, such as a bare map, and shows it as the game would.</summary>
static class Outlook
{
    static readonly Vec3 behind = new(0, 15, -13);

    /// <param name="place">The point on the ground that the camera looks at: x, z and the direction of view in degrees.</param>
    public static void Open(Vec3 place)
    {
        if (CameraView.All.Count > 0) return;
        var camera = new SceneObject("Outlook");
        camera.Placement.Position = new Vec3(place.X, 0, place.Y) + Quat.FromAngles(0, place.Z, 0) * behind;
        camera.Placement.Angles = new Vec3(50, place.Z, 0);
        var view = camera.Add<CameraView>();
        view.Angle = 40;
        view.ClearColour = Colour.Hex("#BFD9E0");
    }
}
