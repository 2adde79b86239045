using Engine.Motion;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Shows how a ranked match has changed the player's badge and its stars. The panel's script provides both ranks.</summary>
public sealed class UIRankFinishPanel : SceneComponent
{
    const float ChangeDelay = 1.5f, NewBadgeDelay = 1.8f, StarsDelay = 2.1f, StarSeconds = 0.3f, StarSize = 0.7f;

    /// <summary>Special value for the number of gained stars, which leaves the size of all stars on the badge unchanged.</summary>
    const int AsTheyAre = -1;

    /// <summary>The badge with the player's rank.</summary>
    public Image Image_rank = null!;

    public Image[] Image_Item = [];

    [NotSaved] public string Image02 = "";
    [NotSaved] public int Max02, Star01, Star02;

    /// <summary>Animation for a change of the player's badge.</summary>
    public TweenPlayer? Image_Rank => Image_rank.Object.Get<TweenPlayer>();

    public override void OnEnabled() => Later(0, static () => Util.CallMethod("RankFinishCtrl", "GetValue", []));

    /// <param name="img01">Sprite of the badge before the match. Parameters with 01 tell the rank before the match, those with 02 the rank after it.</param>
    public void PlayRankAnimation(string img01, string img02, int star01, int maxStar01, int star02, int maxStar02)
    {
        SetStarItemNum(maxStar01, star01);
        if (img01 != "" && img02 != "" && img01 != img02) Later(ChangeDelay, () => Image_Rank?.Restart());
        ShowBadge(img01);
        (Image02, Max02, Star01, Star02) = (img02, maxStar02, star01, star02);
        Later(NewBadgeDelay, () =>
        {
            ImageChange();
            SetStarItemNum(Max02, AsTheyAre);
        });
        Later(StarsDelay, PlayStarAnimation);
    }

    public void ImageChange() => ShowBadge(Image02);

    void ShowBadge(string name)
    {
        Image_rank.Sprite = DravUIUtility.GetSpriteFromSheet(name);
        Image_rank.SetNativeSize();
    }

    /// <summary>
    /// Shows <paramref name="num"/> of a badge's stars as gained. The template has a place for each star of a badge with <paramref name="maxnum"/> stars.
    /// </summary>
    void SetStarItemNum(int maxnum, int num)
    {
        for (int i = 0; i < Image_Item.Length; i++)
        {
            Image_Item[i].Object.Active = i < maxnum;
            if (i >= maxnum) continue;
            if (Placement.Find($"Center/StarGrid/Node_{maxnum}{i + 1}") is { } node) Image_Item[i].Placement.LocalPosition = node.LocalPosition;
            if (num != AsTheyAre) Image_Item[i].Placement.LocalScale = Vec3.One * (i < num ? StarSize : 0);
        }
    }

    void PlayStarAnimation()
    {
        if (Star01 == Star02 + 1) Resize(Star01 - 1, 0);
        else if (Star02 == Star01 + 1) Resize(Star01, StarSize);
        else
        {
            // All stars of the old badge shrink before those of the new badge grow.
            for (int i = 0; Star01 > Star02 && i < Star01; i++) Resize(i, 0);
            for (int i = 0; Star01 != Star02 && i < Star02; i++) Resize(i, StarSize, Star01 > Star02 ? StarSeconds : 0);
        }
    }

    void Resize(int star, float size, float delay = 0)
    {
        if (star >= Image_Item.Length) return;
        Placement at = Image_Item[star].Placement;
        Later(delay, () => Tween.Start(this, at.LocalScale.X, size, StarSeconds, Ease.Linear, now => at.LocalScale = Vec3.One * now));
    }
}
