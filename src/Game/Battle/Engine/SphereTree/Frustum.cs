using System;

namespace DravGame.SphereTree;

public enum ViewState { VS_INSIDE, VS_PARTIAL, VS_OUTSIDE }

/// <summary>On which sides of a rectangle a point lies.</summary>
[Flags]
public enum CohenSutherland { CS_LEFT = 1, CS_RIGHT = 2, CS_TOP = 4, CS_BOTTOM = 8 }

/// <summary>A rectangle in whole numbers.</summary>
public sealed class Frustum
{
    int mX1, mX2, mY1, mY2;

    public void Set(int x1, int y1, int x2, int y2) => (mX1, mY1, mX2, mY2) = (x1, y1, x2, y2);

    /// <summary>Adds a point to what all points and what some points have in common.</summary>
    public void ViewCode(int x, int y, ref CohenSutherland acode, ref CohenSutherland ocode)
    {
        CohenSutherland code = 0;
        if (x < mX1) code |= CohenSutherland.CS_LEFT;
        if (x > mX2) code |= CohenSutherland.CS_RIGHT;
        if (y < mY1) code |= CohenSutherland.CS_TOP;
        if (y > mY2) code |= CohenSutherland.CS_BOTTOM;
        ocode |= code;
        acode &= code;
    }

    public ViewState ViewVolumeTest(VInt3 center, VFixedPoint radius)
    {
        int x = (int)center.x.ToInt, y = (int)center.y.ToInt, r = (int)radius.ToInt;
        CohenSutherland all = (CohenSutherland)~0, some = 0;
        ViewCode(x - r, y - r, ref all, ref some);
        ViewCode(x + r, y - r, ref all, ref some);
        ViewCode(x + r, y + r, ref all, ref some);
        ViewCode(x - r, y + r, ref all, ref some);
        return all != 0 ? ViewState.VS_OUTSIDE : some != 0 ? ViewState.VS_PARTIAL : ViewState.VS_INSIDE;
    }
}
