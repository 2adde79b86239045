using System.Globalization;
using System.Linq;
using Engine.Motion;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>A banner that tells what has happened, with the faces of the heroes involved.</summary>
public sealed class UIBattleNotice : SceneComponent
{
    public Colour myCapCol = new(0, 0, 1), otherCapCol = new(1, 0, 0);

    public RectPlacement rectRoot = null!;

    /// <summary>Labels of the notice's banner. The first one shows the text of the notice.</summary>
    public Text[] texts = [];

    public Image? imageIcon, Icon_Killer, Killer_Frame, Icon_Victim, Victim_Frame;
    public SceneObject? groupFx;

    static Character? Focus => BattleEngine.Current?.GetFocusedCharacter();

    public void ShowNotice(NoticetInfo info)
    {
        rectRoot.AnchoredPosition = Vec2.Zero;
        bool isPlain = info.ID == 0;
        if (isPlain)
        {
            texts[0].Content = StringMgr.GetStrByID(info.StringType, info.StringId);
            Object.Get<ClipPlayer>()?.Stop();
        }
        else if (NoticeManager.GetInfoCfg(info.ID) is { } look) ShoeNotice(info, look);
        if (groupFx.Live() is { } effects) effects.Active = !isPlain;
    }

    void ShoeNotice(NoticetInfo info, TableBattleInfomationInfoConfig look)
    {
        texts[0].Content = Words(info, look.StringID1);
        if (imageIcon is not null)
        {
            imageIcon.Sprite = Sprite(IconOf(info, look));
            imageIcon.IsEnabled = imageIcon.Sprite is not null;
        }
        bool isKill = info is { type: NoticeType.KillEvent, Args.Length: > 1 };
        Character? left = isKill ? info.Args[0] as Character : look.IsSingleIcon ? BattleEngine.Current?.GetPlayerCharacter(info.SenderIndex) : null;
        ShowFace(Icon_Killer, Killer_Frame, left);
        ShowFace(Icon_Victim, Victim_Frame, isKill ? info.Args[1] as Character : null);
    }

    static string Words(NoticetInfo info, int text)
    {
        if (text < 1) return "";
        string format = StringMgr.GetStrByID(eStringTypeEnum.Event, text);
        if (info.Args.Length == 0) return format;
        object?[] args = info.type == NoticeType.KillEvent
            ? [.. info.Args.Select(static who => (who as Character)?.CharacterName is { } name ? DravUIUtility.Plain(name) : null)] : info.Args;
        return string.Format(CultureInfo.InvariantCulture, format, args);
    }

    static string IconOf(NoticetInfo info, TableBattleInfomationInfoConfig look)
    {
        if (info.type != NoticeType.KillEvent || info.Args.Length == 0) return look.IconName_Neutral;
        if (Focus is not { } focus)
        {
            MDebug.Log("Focus Character is Null");
            return "";
        }
        return info.Args[0] is Character killer && !killer.SameCamp(focus) ? look.IconName_Enemy : look.IconName_TeamMate;
    }

    void ShowFace(Image? icon, Image? frame, Character? who)
    {
        if (icon is null) return;
        bool isShown = who?.Info.Avatar is { Length: > 0 };
        icon.Object.Active = isShown;
        if (frame is not null) frame.Object.Active = isShown;
        if (!isShown) return;
        icon.Sprite = Sprite(who!.Info.Avatar!);
        if (frame is not null) frame.Colour = who.SameCamp(Focus) ? myCapCol : SideColours.OfOpponent(who, otherCapCol);
    }

    static Sprite? Sprite(string? path) => string.IsNullOrEmpty(path) ? null : DravUIUtility.GetSpriteFromSheet(path);
}
