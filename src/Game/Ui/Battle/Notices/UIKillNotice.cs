using Engine.Ui;
using Engine.Visuals;

using static DravGame.MainUI;

namespace DravGame;

/// <summary>Content of a line that tells which character has killed which.</summary>
public sealed class KillNoticeInfo
{
    const string DefaultKillIcon = "Images/Revenge/Revenge_KillEnemyIcon02";

    public SelectBgType TypeKillerBg { get; set; }
    public SelectBgType TypeVictimBg { get; set; }
    public string AvatarKiller { get; set; } = "";
    public string AvatarVictim { get; set; } = "";
    public string NameKillIcon { get; set; } = DefaultKillIcon;
    public string NameKiller { get; set; } = "";
    public string NameVictim { get; set; } = "";
}

/// <summary>Elements for the killer or the victim in a line about a kill.</summary>
[Saved]
public sealed class NoticeAvater
{
    public SceneObject? root;
    public Image? ImageBg, ImageAvatar;
    public Text TextName = null!;

    internal void Show(string name, string avatar, SelectBgType side)
    {
        TextName.Content = name;
        TextName.Colour = CharNameColors[(int)side];
        if (ImageAvatar is null) return;
        ImageAvatar.Sprite = avatar == "" ? null : DravUIUtility.GetSpriteFromSheet(avatar);
        ImageAvatar.Object.Active = ImageAvatar.Sprite is not null;
    }
}

/// <summary>A line of the HUD that shows who has killed whom.</summary>
public sealed class UIKillNotice : SceneComponent
{
    public NoticeAvater AvatarL = new(), AvatarR = new();
    public Image? iconKillType;

    /// <summary>Backgrounds of the line about a kill, by <see cref="SelectBgType"/>.</summary>
    public Sprite?[] SelectBg = [];

    public void ShowNotice(KillNoticeInfo info)
    {
        if (iconKillType is not null && DravUIUtility.GetSpriteFromSheet(info.NameKillIcon) is { } icon) iconKillType.Sprite = icon;
        AvatarL.Show(info.NameKiller, info.AvatarKiller, info.TypeKillerBg);
        bool hasKiller = info.TypeKillerBg != SelectBgType.Select_None || info.TypeVictimBg == SelectBgType.Select_Self;
        if (AvatarL.root.Live() is { } killer) killer.Active = hasKiller;
        if (hasKiller) PutGround(AvatarL, info.TypeKillerBg);
        AvatarR.Show(info.NameVictim, info.AvatarVictim, info.TypeVictimBg);
        PutGround(AvatarR, info.TypeVictimBg);
    }

    void PutGround(NoticeAvater side, SelectBgType type)
    {
        if (side.ImageBg is not null && (uint)type < (uint)SelectBg.Length) side.ImageBg.Sprite = SelectBg[(int)type];
    }
}
