namespace DravGame;

/// <summary>
/// One piece of the preview that <see cref="WeaponGizmo"/> shows while a weapon is aimed. What it draws stands below its
/// object. Hidden that waits far away; only after a while without use it is switched off.
/// </summary>
public abstract class AWeaponResult : SceneComponent
{
    public static readonly Colour NormalColour = Colour.Hex("#0075FF"), CancelColour = Colour.Hex("#FF3D3D");

    /// <summary>Seconds.</summary>
    const float disableMaxTime = 5;

    float disableStickTime;
    bool enable;

    /// <summary>True while it is shown.</summary>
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

    /// <summary>For the skill of the hero in that slot.</summary>
    /// <param name="result">What the aim comes to now.</param>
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

    /// <summary>False where there is nothing to show.</summary>
    protected abstract bool Draw(in Aiming aim);

    protected virtual void SetGizmoToDummyPosition()
    {
        var parts = Placement.Children;
        for (int i = 0; i < parts.Count; i++) parts[i].Position = WeaponGizmo.DummyPos;
    }

    /// <summary>The finger is where letting go does nothing.</summary>
    protected static bool IsCanceled() =>
        DravUIManager.Instance.m_BattleMainUI.Live()?.Joysticks.Live()?.CancelAttckOper.Live() is { Object.Active: true, OnCancelArea: true };

    protected static Colour ColourNow() => IsCanceled() ? CancelColour : NormalColour;
}
