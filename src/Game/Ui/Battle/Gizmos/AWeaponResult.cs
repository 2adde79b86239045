namespace DravGame;

/// <summary>
/// Base class of the parts of the preview that <see cref="WeaponGizmo"/> shows while a weapon is aimed. Its visible elements are children of its object. A
/// hidden part is moved far away, and only switched off after some time without use.
/// </summary>
public abstract class AWeaponResult : SceneComponent
{
    public static readonly Colour NormalColour = Colour.Hex("#0075FF"), CancelColour = Colour.Hex("#FF3D3D");

    /// <summary>Seconds without use after which a hidden part of the aiming preview is switched off.</summary>
    const float disableMaxTime = 5;

    float disableStickTime;
    bool enable;

    /// <summary>Whether this part of the aiming preview is shown.</summary>
    public bool Enable
    {
        get => enable;
        set
        {
            if (enable == value) return;
            enable = value;
            if (value) SetActive(true);
            else SetGizmoToDummyPosition();
        }
    }

    /// <summary>Updates this part of the aiming preview for the skill in a slot of the hero.</summary>
    /// <param name="result">Current result of aiming.</param>
    public void ProcessWeaponResult(Character? mainChar, int slot, TrajectoryCalculator.Result? result) =>
        Enable = Aiming.Of(mainChar, slot, result) is { } aim && Draw(aim);

    public override void OnCreated() => SetGizmoToDummyPosition();

    public override void OnLateFrame()
    {
        disableStickTime = enable ? 0 : disableStickTime + Clock.FrameTime;
        if (disableStickTime > disableMaxTime) SetActive(false);
    }

    public virtual void SetActive(bool enable)
    {
        var parts = Placement.Children;
        for (int i = 0; i < parts.Count; i++) parts[i].Object.Active = enable;
    }

    /// <summary>Draws this part of the aiming preview. Returns false when there is nothing to show.</summary>
    protected abstract bool Draw(in Aiming aim);

    protected virtual void SetGizmoToDummyPosition()
    {
        var parts = Placement.Children;
        for (int i = 0; i < parts.Count; i++) parts[i].Position = WeaponGizmo.DummyPos;
    }

    /// <summary>Whether the finger is on the area of the screen that cancels the skill.</summary>
    protected static bool IsCanceled() =>
        DravUIManager.Instance.m_BattleMainUI.Live()?.Joysticks.Live()?.CancelAttckOper.Live() is { Object.Active: true, OnCancelArea: true };

    protected static Colour ColourNow() => IsCanceled() ? CancelColour : NormalColour;
}
