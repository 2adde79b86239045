using Engine.Motion;
using Engine.Physics;
using Engine.Visuals;

namespace DravGame;

// Glass roofs vanish while the followed character stands below them.
public partial class CharacterActor
{
    const string RoofHidAnim = "Ani_Roof_Transparency01", RoofDispAnim = "Ani_Roof_Transparency02";
    const float HighestRoof = 3;

    /// <summary>The roof that is hidden now, or null.</summary>
    SceneObject? hiddenObject;

    /// <param name="viewer">The character that the camera follows. Models of other characters hide no roofs.</param>
    public void HidRoof(Character viewer)
    {
        if (owner != viewer)
        {
            ShowRoof();
            return;
        }
        if (GetHangPoint(eHangPoint.Headshot, 0) is not { } head) return;
        bool isBelowGlass = Rays.Nearest(head.Placement.Position, Vec3.Up, HighestRoof, LayerManager.Mask.AllBlockPhysics, out RayHit hit)
            && hit.Collider.Object.Tag == "WallTags_GLASS";
        if (!isBelowGlass || hiddenObject.Live() is { } hidden && hidden != hit.Collider.Object) ShowRoof();
        else if (hiddenObject.Live() is null)
        {
            hiddenObject = hit.Collider.Object;
            PlayRoofHid(true);
        }
    }

    /// <summary>Fades the hidden roof out or in. A roof without these animations is switched off or on.</summary>
    public void PlayRoofHid(bool isHidden)
    {
        if (hiddenObject.Live() is not { } roof) return;
        string clip = isHidden ? RoofHidAnim : RoofDispAnim;
        if (roof.Get<ClipPlayer>() is { } player && !player.IsPlaying(clip) && player.Play(clip)) return;
        if (roof.Get<Drawable>() is { } view) view.IsEnabled = !isHidden;
    }

    void ShowRoof()
    {
        PlayRoofHid(false);
        hiddenObject = null;
    }
}
