using System.Globalization;
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>A player's row in the table after a match.</summary>
public sealed class UIFinishItem : SceneComponent
{
    const int HeroAndLevel = 10111;
    const int LongestName = 16;
    const float OwnPlate = 0.14f;

    public Image headImage = null!;
    public Text nameText = null!, levelText = null!, killText = null!, dieText = null!, assistText = null!, damageText = null!;

    public Image Plate = null!;

    /// <summary>Background of the hero's face, in the colour of the team.</summary>
    public Image Face = null!;

    /// <summary>Frame around the player's own row in the table after a match.</summary>
    public SceneObject Own = null!;
    /// <summary>Mark behind the name of the match's best player.</summary>
    public SceneObject Crown = null!;

    public void RefreshData(DravBattlePlayer player, bool isBest)
    {
        headImage.Sprite = DravUIUtility.FaceOf(player.HeroID, player.SkinID);
        nameText.Content = DravUIUtility.Shortened(player.DravPlayerBase.PlayerName, LongestName);
        levelText.Content = HeroOf(player);
        killText.Content = Number(player.KillCount);
        dieText.Content = Number(player.DeathCount);
        assistText.Content = Number(SettlementSystem.IsGrowth ? player.MapScore : player.AssistCount);
        // The match history does not store damage.
        damageText.Content = SettlementSystem.Instance.IsOld ? "" : Number(player.Damage);
        Own.Active = player.IsSelf && !LiveModule.Instance.IsWatching;
        Crown.Active = isBest;
        if (!Own.Active) return;
        nameText.Colour = Palette.Get("mine");
        Plate.Colour = Palette.Get("white") with { A = OwnPlate };
    }

    /// <summary>Returns the name of a player's hero with its level. The match history does not store levels, and survival matches have none.</summary>
    public static string HeroOf(DravBattlePlayer player)
    {
        string name = DravUIUtility.HeroName(player.HeroID);
        return SettlementSystem.Instance is { IsOld: true } or { m_LevelMode: (int)LevelMode.Survival } ? name
            : string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, HeroAndLevel), name, player.HeroLevel);
    }

    /// <summary>Formats a number with a comma between thousands, such as "1,240".</summary>
    static string Number(int value) => value.ToString("#,0", CultureInfo.InvariantCulture);
}
