using Engine.Input;

namespace DravGame;

/// <summary>Lets the player drag the camera over the map while the player's character is dead.</summary>
public sealed class CameraFreeMove(Placement bindCamera)
{
    public enum MouseState { MouseUp, MouseMove, MouseDown, MouseIdel }

    public readonly Placement m_bindCamera = bindCamera;

    /// <summary>Length of a drag, in pixels, that moves the camera by one unit on the ground.</summary>
    public int DragScreenSpeed = 32;

    MouseState mouseState = MouseState.MouseIdel;
    Vec2 mouseDownPosition;

    public void Update()
    {
        Track();
        // The mouse counts as one finger. With two fingers the player does not mean to look around.
        if (mouseState == MouseState.MouseMove && Controls.Touches.Count == 1) Pan(Controls.Touches[0].Position);
    }

    void Track()
    {
        bool isDead = BattleEngine.Current is { State: BattleEngine.EState.Running, RunWithScene: true } engine
            && engine.GetFocusedCharacter() is { Alive: false };
        TouchPhase? phase = isDead && Controls.Touches.Count > 0 ? Controls.Touches[0].Phase : null;
        if (phase == TouchPhase.Began) mouseDownPosition = Controls.Touches[0].Position;
        mouseState = phase switch
        {
            _ when !isDead => MouseState.MouseIdel,
            TouchPhase.Began => MouseState.MouseDown,
            TouchPhase.Ended or TouchPhase.Cancelled => MouseState.MouseUp,
            _ => mouseState is MouseState.MouseMove or MouseState.MouseDown ? MouseState.MouseMove : MouseState.MouseIdel,
        };
    }

    void Pan(Vec2 pointer)
    {
        Vec2 drag = (pointer - mouseDownPosition) / DragScreenSpeed;
        Vec3 right = Vec3.Cross(Vec3.Up, m_bindCamera.Forward).Normalized, ahead = Vec3.Cross(m_bindCamera.Right, Vec3.Up).Normalized;
        m_bindCamera.Position = CameraState.WithinMap(m_bindCamera.Position - right * drag.X - ahead * drag.Y);
        mouseDownPosition = pointer;
    }
}
