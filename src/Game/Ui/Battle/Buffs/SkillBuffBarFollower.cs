using Engine.Ui;

namespace DravGame;

/// <summary>Shows the energy of a buff beside the name of the player's hero. Between two events about the energy the bar changes at a constant rate.</summary>
public sealed class SkillBuffBarFollower : SceneComponent
{
    /// <summary>Offset from the hero's name to the bar with the buff's energy, in canvas units.</summary>
    public Vec3 OffsetVector;

    [Saved] Image? slider;

    SceneObject? follerTarget;
    float curValue, totalValue, changeRate;

    public override void OnCreated() => HideBuffBar();

    /// <param name="decayPerSecond">Change of the buff's energy in a second; below 0 for a loss.</param>
    public void SetBuffBar(int energy, int maxEnergy, int decayPerSecond)
    {
        (curValue, totalValue, changeRate) = (energy, maxEnergy, decayPerSecond);
        slider ??= Placement.Find("Slider")?.Object.Get<Image>();
        follerTarget = BattleEngine.Current?.GetFocusedCharacter()?.HudComp.HeadUi?.TxtName.Object;
    }

    public void HideBuffBar()
    {
        Placement.LocalScale = Vec3.Zero;
        follerTarget = null;
    }

    public override void OnLateFrame()
    {
        if (follerTarget.Live() is not { } name) return;
        // The energy bar lies on the canvas of the panels. On narrow screens the canvas of the head bars has a larger scale, so the scale is adapted.
        float scale = name.Placement.Parent!.WorldScale.X / Placement.Parent!.WorldScale.X;
        Placement.LocalScale = BattleEngine.Current?.GetFocusedCharacter() is { Alive: true } ? Vec3.One * scale : Vec3.Zero;
        Placement.LocalPosition = (name.Placement.LocalPosition + OffsetVector) * scale;
        curValue += changeRate * LockstepManager.CountdownStep;
        if (slider is not null && totalValue > 0) slider.FillAmount = curValue / totalValue;
    }
}
