/*
 * Captures the rendered screen, stores it as a large and a small PNG, and hands the large one to
 * the platform chosen in ShareSystem. ShareSDKON starts the coroutine Shoot, which calls
 * SaveScreen, scales the result with ScaleTexture, and ends in OnShootEnd. If a file cannot be
 * written, the share panel's script is told and nothing is passed on.
 */
using System;
using System.Collections;
using System.IO;
using Engine.Running;
using Engine.Visuals;
using Kessbar;

namespace DravGame;

/// <summary>Takes a screenshot of the scene with all panels, and passes it to the account service.</summary>
public sealed class ShareInsFunc : SceneComponent
{
    const int SmallHeight = 375;

    /// <summary>
    /// Both file names are fixed, so each new screenshot replaces the last one.
    /// </summary>
    static string Large => Loop.BackEnd.Facts.SavedFolder + "/Share.png";
    static string Small => Loop.BackEnd.Facts.SavedFolder + "/SmallShare.png";

    public void ShareSDKON() => Run(Shoot());

    /// <summary>
    /// Reads the platform only now, so a choice changed since the click takes effect. A platform
    /// without a case here shares nothing.
    /// </summary>
    public void OnShootEnd()
    {
        switch (ShareSystem.Instance.currentSharePlatform)
        {
            case PlatformType.WeChat: SDK.Instance.ShareWeChat(Large); break;
            case PlatformType.QQ: SDK.Instance.ShareQQ(Large); break;
            case PlatformType.WeChatZone: SDK.Instance.ShareWeChatFriend(Large); break;
            case PlatformType.QQZone: SDK.Instance.ShareQQZone(Large); break;
        }
    }

    /// <summary>Returns a scaled copy of a picture, with bilinear filtering.</summary>
    /// <param name="start">Index of the first row, and of the first column, to fill. All pixels before them stay empty.</param>
    public static Texture ScaleTexture(Texture source, int targetWidth, int targetHeight, int start)
    {
        var pixels = new uint[targetWidth * targetHeight];
        // Each target pixel is mapped back to a source position: at half width, column 10 reads
        // from column 20.
        for (int y = start; y < targetHeight; y++)
            for (int x = start; x < targetWidth; x++)
                pixels[y * targetWidth + x] = Between(source, (float)x / targetWidth * source.Width, (float)y / targetHeight * source.Height);
        return new Texture(source.Name, targetWidth, targetHeight, pixels);
    }

    internal static Texture SaveScreen()
    {
        var screen = new Texture("Share", Screen.Width, Screen.Height, Loop.BackEnd.Pixels(null));
        Write(Large, screen);
        return screen;
    }

    IEnumerator Shoot()
    {
        // Waits until the frame is drawn, so that the panels are in the picture. The wait stands
        // before the try block because C# allows no yield return inside a try that has a catch.
        yield return Routine.FrameEnd;
        try
        {
            Texture screen = SaveScreen();
            // Whole-number division: 2400 x 1080 gives 2, so 750 x 375, while 1920 x 1080 gives 1,
            // so 375 x 375. An upright screen would give 0, which Max raises to 1.
            int factor = Math.Max(1, screen.Width / screen.Height);
            Write(Small, ScaleTexture(screen, factor * SmallHeight, SmallHeight, 0));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogError("Cannot write the screenshot to share: " + failure.Message);
            Util.CallMethod(ShareSystem.Panel, "Fail", []);
            // Leaves before OnShootEnd, which would otherwise pass on an old or incomplete file.
            yield break;
        }
        OnShootEnd();
    }

    static void Write(string file, Texture picture)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, Png.Encode(picture.Width, picture.Height, picture.Pixels));
    }

    /// <summary>Interpolates between the four pixels around a position.</summary>
    static uint Between(Texture source, float x, float y)
    {
        // The right and upper neighbours stop at the last column and row. With a width of 100, x =
        // 99.5 gives 99 for both left and right.
        int left = (int)x, low = (int)y, right = Math.Min(left + 1, source.Width - 1), high = Math.Min(low + 1, source.Height - 1);
        Colour At(int column, int row) => Colour.FromPacked(source.Pixels![row * source.Width + column]);
        return Colour.Lerp(Colour.Lerp(At(left, low), At(right, low), x - left), Colour.Lerp(At(left, high), At(right, high), x - left), y - low).Packed;
    }
}
