using Engine.Ui;

namespace DravGame;

/// <summary>What a buff builds up and uses, beside the name of the player's hero. Between two reports it goes on by itself.</summary>
public sealed class SkillBuffBarFollower : SceneComponent
{
    /// <summary>Offset from the name to the bar.</summary>
    public Vec3 OffsetVector;

    [Saved] Image? slider;

    SceneObject? follerTarget;
    float curValue, totalValue, changeRate;

    public override void OnCreated() => HideBuffBar();

    /// <param name="decayPerSecond">Below 0 it runs down.</param>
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
        // On narrow screens the head bars are larger than the panels, which this bar belongs to.
        float scale = name.Placement.Parent!.WorldScale.X / Placement.Parent!.WorldScale.X;
        Placement.LocalScale = BattleEngine.Current?.GetFocusedCharacter() is { Alive: true } ? Vec3.One * scale : Vec3.Zero;
        Placement.LocalPosition = (name.Placement.LocalPosition + OffsetVector) * scale;
        curValue += changeRate * Clock.FrameTime;
        if (slider is not null && totalValue > 0) slider.FillAmount = curValue / totalValue;
    }
}
