using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>Lets the player stop the item that the hero is using.</summary>
public sealed class AbortSkillPanel : BattlePanel
{
    public Button abortButton = null!;

    /// <summary>The item that the hero is using; null if there is none.</summary>
    static SkillCondition? Used => Hero?.CurrentSkill is { } skill && skill.Define.GetSkillType() == SkillType.PositiveItem ? skill : null;

    public override void OnCreated()
    {
        base.OnCreated();
        if (Match is null || Canvas.Of(Placement) is null)
        {
            Object.Destroy();
            return;
        }
        abortButton.OnClick.Add(static () =>
        {
            if (Used is { } item) MainUI.SendOutboundFrame(FrameCommands.AbortSkill(item.SkillID));
        });
        abortButton.Object.Active = false;
    }

    public override void OnFrame()
    {
        if (Hero is not null) abortButton.Object.Active = Used is not null;
    }
}
