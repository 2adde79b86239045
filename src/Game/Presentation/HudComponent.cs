namespace DravGame;

/// <summary>What hovers over a character.</summary>
public partial class HudComponent(Character owner) : CharComponent(owner, ComponentType.Hud)
{
    public CharacterHeadUI? HeadUi { get; private set; }

    /// <summary>Draws it anew after a change of side, level or life.</summary>
    public void RefreshHud() { }

    /// <summary>The mark that a buff draws around its carrier.</summary>
    public void PlayBuffGizmo(Skill.BuffInstance buff) { }

    public void StopBuffGizmo(Skill.BuffInstance buff) { }
}
