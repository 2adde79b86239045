using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>The column of a camp: its icon, its kills and the faces of its players. The column slides to the camp's place in the ranking.</summary>
public sealed class OverBattleTeam : SceneComponent
{
    /// <summary>Whether a camp is that of the player (or of the watched hero), or one of the two others, which are named after their colours.</summary>
    public enum TeamType { Self, Orange, Purple }

    const string Card = "Prefabs/UI/OverBattleMember.prefab";

    /// <summary>
    /// Speed at which a camp's column slides to its place, as a multiple of the distance that is left, per second. So the column slows down on the way.
    /// </summary>
    const float SlideSpeed = 8;

    public TeamType Team;
    public Image Icon = null!;
    public Text KillCount = null!;

    /// <summary>Effect that restarts with every kill of the camp.</summary>
    public SceneObject EffKillNum = null!;

    /// <summary>Background colour of the players' faces in a camp's column.</summary>
    public Colour MemberColour = Colour.White;

    readonly List<RectPlacement> memberList = [];
    OverThrowBattle.CampInfo? info;
    OverBattlePanel? panel;
    Vec2 anchoredPosition;
    int currentKillCount;

    /// <summary>Number of the camp, from 1; 0 while no camp is shown.</summary>
    public int Camp => info?.Camp ?? 0;

    public void Init(OverThrowBattle.CampInfo camp, OverBattlePanel panel, int ranking)
    {
        (info, this.panel, currentKillCount) = (camp, panel, camp.KillCount);
        memberList.ForEach(static face => face.Object.Destroy());
        memberList.Clear();
        SetRanking(ranking);
        Rect.AnchoredPosition = anchoredPosition;
        Icon.Sprite = panel.TeamIcons[Math.Min(Camp, panel.TeamIcons.Length) - 1];
        KillCount.Content = currentKillCount.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Adds the face of a hero. The player's own hero comes first, the others in the order in which they are added.</summary>
    public void AddMember(Character hero)
    {
        if (panel is null || Store.Load<SceneObject>(Card) is not { } template) return;
        SceneObject face = SceneObject.Copy(template, Placement);
        var rect = (RectPlacement)face.Placement;
        rect.LocalScale = Vec3.One;
        rect.AnchoredPosition = panel.MemberStartPos + panel.MemberInterval * (hero.IsMainChar ? 0 : memberList.Count);
        for (int i = 0; hero.IsMainChar && i < memberList.Count; i++)
            memberList[i].AnchoredPosition = panel.MemberStartPos + panel.MemberInterval * (i + 1);
        if (face.Get<Widget>() is { } plate) plate.Colour = MemberColour;
        face.Get<OverBattleMember>()?.Init(hero);
        memberList.Add(rect);
    }

    public void SetRanking(int ranking) => anchoredPosition = panel?.PlaceOf(ranking) ?? anchoredPosition;

    public void ShowEffect() => EffKillNum.Restart();

    public override void OnFrame()
    {
        if (info is null) return;
        Rect.AnchoredPosition = Vec2.Lerp(Rect.AnchoredPosition, anchoredPosition, MathF.Min(1, SlideSpeed * Clock.FrameTime));
        if (info.KillCount == currentKillCount) return;
        currentKillCount = info.KillCount;
        KillCount.Content = currentKillCount.ToString(CultureInfo.InvariantCulture);
        ShowEffect();
    }

    RectPlacement Rect => (RectPlacement)Placement;
}
