using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>Describes a skill above its icon.</summary>
public sealed class SkillTip : SceneComponent
{
    /// <summary>Path from the HUD to the element with the skill description.</summary>
    public const string Path = "SKill-Infomation";

    [Saved] Text text = null!;

    /// <summary>Upper edge of the skill description, in pixels from the bottom of the screen.</summary>
    public float Top => ((RectPlacement)text.Placement.Parent!).WorldCorner(2).Y;

    /// <summary>Shows the description of a skill. Does nothing for a skill without a description.</summary>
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
}
