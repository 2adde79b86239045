using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows the face and the health of a hero.</summary>
public class AvatarInfo : SceneComponent
{
    const float FullWidth = 68;

    public Image HeadIcon = null!;
    public RectPlacement HP = null!;

    string shown = "";

    public void SetIcon(string icon)
    {
        if (string.IsNullOrEmpty(icon)) MDebug.LogError("SetIcon bug _sIconResource is null or empty!");
        else if (icon != shown) HeadIcon.Sprite = DravUIUtility.GetSpriteFromSheet(shown = icon);
    }

    public void SetHP(float ratio) => HP.SizeDelta = new Vec2(ratio * FullWidth, HP.SizeDelta.Y);
}

/// <summary>Shows the face of a hero, with health and ammunition in numbers. Ammunition below 0 is unlimited.</summary>
public sealed class DetailAvatarInfo : AvatarInfo
{
    public Text HPText = null!, bullet = null!, magzine = null!;

    public void SetHPText(int hp) => HPText.Content = hp.ToString(CultureInfo.InvariantCulture);
    public void SetBullet(int num) => bullet.Content = Count(num);
    public void SetMagzine(int num) => magzine.Content = "/" + Count(num);

    static string Count(int num) => num < 0 ? "∞" : num.ToString(CultureInfo.InvariantCulture);
}
