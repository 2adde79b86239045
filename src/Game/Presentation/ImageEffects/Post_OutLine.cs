using DravGame.ImageEffects;
using Engine.Visuals;

namespace DravGame;

/// <summary>Draws outlines where the picture changes abruptly, as in a comic.</summary>
public sealed class Post_OutLine() : SwitchableEffect<Post_OutLine>(
    "Hidden/Zolv/OutterLineFill", "Hidden/Zolv/OutterLineBlurCut", "Hidden/Zolv/OutterLineComposite"), IBeforeDraw
{
    const int Fill = 0, BlurCut = 1, Composite = 2;

    /// <summary>Width of the outlines in pixels.</summary>
    public float Spread = 0.7f;

    public Colour OutterColor = Colour.Black;

    /// <summary>
    /// Resolution of the search for outlines: a quarter (0), half (1) or all (2) of the picture's pixels along each side.
    /// </summary>
    public int OutlineQuality = 1;

    float outlineQuality;
    CameraView mainCam = null!;

    public override void OnCreated()
    {
        base.OnCreated();
        mainCam = Object.Get<CameraView>()!;
        outlineQuality = OutlineQuality switch { 2 => 1, 0 => 0.25f, _ => 0.5f };
    }

    public void OnBeforeDraw(CameraView camera) => Look(Composite).Values.Colours["_OutLineColor"] = OutterColor;

    public override void Apply(Texture source, Texture target, ImageWork work)
    {
        Vec2 size = mainCam.PixelSize * outlineQuality;
        Texture lines = work.Take((int)size.X, (int)size.Y);
        FourTapCone(source, lines, 2, work);
        work.Draw(source, target, Look(Fill));
        work.Draw(lines, target, Look(Composite), isLaidOver: true);
        work.GiveBack(lines);
    }

    /// <summary>Finds the outlines by comparing four places around each pixel.</summary>
    public void FourTapCone(Texture source, Texture destination, int iteration, ImageWork work)
    {
        float off = iteration * Spread + 0.5f;
        Look(BlurCut).Values.Vectors["_BlurOffsets"] = new Vec4(off, off, 0, 0);
        work.Draw(source, destination, Look(BlurCut));
    }
}
