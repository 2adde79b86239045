namespace DravGame;

/// <summary>Holds the marks on the ground around the player's hero.</summary>
public sealed class GizmoCanvas : SceneComponent
{
    public WorldJoystickGizmo? FreeMoveWorldJoystickGizmo;

    public BattleEngine? Engine { get; private set; }

    public override void OnCreated() => DravUIManager.Instance.m_GizmoCanvas = this;

    public override void OnFrame()
    {
        Engine = BattleEngine.Current;
        if (Engine is null || FreeMoveWorldJoystickGizmo.Live() is not { Joystick: null } gizmo) return;
        gizmo.Joystick = DravUIManager.Instance.m_BattleMainUI.Live()?.Joysticks.Live()?.JoystickFreeMove;
    }

    /// <summary>Drops the reference to the match. Other objects may hold this canvas after its end, and would keep the match in memory.</summary>
    public override void OnDestroyed() => Engine = null;
}
