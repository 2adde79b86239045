using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>Tells about a skill, above its icon.</summary>
public sealed class SkillTip : SceneComponent
{
    [Saved] Text text = null!;

    /// <summary>A skill without a description says nothing.</summary>
    public void Show(SkillCondition skill, Placement icon)
    {
        if (TableSkillDescriptionScriptable.Get()?.GetData(skill.SkillID) is not { } row) return;
        string name = StringMgr.GetStrByID(eStringTypeEnum.Skill, row.DisplayName);
        string description = GeniusMgr.ReplaceSkillDetail(StringMgr.GetStrByID(eStringTypeEnum.Skill, row.Description), skill.SkillID);
        text.Content = $"<size=18><b>{name}</b></size>\n{description}";
        Placement.Position = icon.Position;
        Object.Active = true;
    }

    public void Hide() => Object.Active = false;

    /// <summary>The sign of a lesson makes room.</summary>
    public override void OnEnabled() => MessageManager.DispatchMessage(MessageLocal.OpenInfoPanel);

    public override void OnDisabled() => MessageManager.DispatchMessage(MessageLocal.CloseInfoPanel);
}
