using System.IO;
using Engine.Running;
using Engine.Visuals;

namespace DravGame;

/// <summary>Takes pictures of what the main camera sees, without panels.</summary>
public static class ScreenShotHandler
{
    public static string GetShareScreenShotPath() => ScreenShootAndGetPath();

    /// <summary>Saves a picture of what the main camera sees, and returns its path. Its width is the height of the screen, and its height the width.</summary>
    public static string ScreenShootAndGetPath()
    {
        var target = new Texture("Shot", Screen.Height, Screen.Width);
        if (CameraView.Main is { } camera)
        {
            Texture? before = camera.Target;
            camera.Target = target;
            Loop.Draw();
            camera.Target = before;
        }
        byte[] picture = Png.Encode(target.Width, target.Height, Loop.BackEnd.Pixels(target));
        target.Destroy();
        string folder = Loop.BackEnd.Facts.SavedFolder + "/ScreenShot", file = folder + "/ScreenShotImage.png";
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(file, picture);
        return file;
    }
}
