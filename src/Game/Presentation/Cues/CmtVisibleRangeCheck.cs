using System;

namespace DravGame;

/// <summary>Hides a cue while it is too far from the character that the camera follows. Belongs on the cue's template.</summary>
public sealed class CmtVisibleRangeCheck : SceneComponent
{
    const int FramesBetweenChecks = 6;

    public float VisibleRange;

    bool isVisible;
    int updateCount;

    public override void OnFirstFrame()
    {
        SetVisible(CheckVisible(), true);
        updateCount = 0;
    }

    public override void OnFrame()
    {
        if (++updateCount < FramesBetweenChecks) return;
        SetVisible(CheckVisible(), false);
        updateCount = 0;
    }

    public bool CheckVisible()
    {
        if (BattleEngine.Current?.GetFocusedCharacter() is not { } viewer || !Lockstep.KeepsUp) return false;
        float range = MathF.Max(viewer.VRange.ToFloat, VisibleRange);
        return (Placement.Position - viewer.Position.vec3).SquareLength < range * range;
    }

    public void SetVisible(bool visible, bool isForce)
    {
        if (!isForce && visible == isVisible) return;
        isVisible = visible;
        GameObjectHelper.SetVisibleRecursively(Placement, visible);
    }
}
