using System;

namespace DravGame;

/// <summary>Keeps a control of the HUD almost invisible during a lesson. The first touch shows the control and ends its hint.</summary>
public sealed class ShowNewbieUI : SceneComponent
{
    public enum NewbieUIType { LeftStick, SkillOne, SkillTwo, SkillThree, SkillFour }

    /// <summary>Path from the HUD to the control that the lesson keeps almost invisible.</summary>
    public string UIPath = "";

    SceneObject? target;

    public void ShowUI(NewbieUIType type)
    {
        if (UIPath == "") return;
        target = DravUIManager.Instance.m_BattleMainUI.Live()?.Placement.Find(UIPath)?.Object ?? target;
        if (target.Live() is not { } control || World.All<NewbieTutorialUI>() is not [{ } lesson, ..]) return;
        Action? real = type switch
        {
            NewbieUIType.LeftStick => lesson.SwitchToRealLeftStick,
            NewbieUIType.SkillOne => lesson.SwitchToRealSkill0,
            NewbieUIType.SkillTwo => lesson.SwitchToRealSkill1,
            NewbieUIType.SkillThree => lesson.SwitchToRealSkill2,
            NewbieUIType.SkillFour => lesson.SwitchToRealSkill3,
            _ => null,
        };
        if (real is not null) InteractionSpecialHanler.AddHandle(control, real, 1);
    }
}
