using System;

namespace DravGame.SphereTree;

public enum ViewState { VS_INSIDE, VS_PARTIAL, VS_OUTSIDE }

/// <summary>Sides of a rectangle beyond which a point lies.</summary>
[Flags]
public enum CohenSutherland { CS_LEFT = 1, CS_RIGHT = 2, CS_TOP = 4, CS_BOTTOM = 8 }

/// <summary>A rectangle with whole-number coordinates.</summary>
public sealed class Frustum
{
    int x1, x2, y1, y2;

    public void Set(int x1, int y1, int x2, int y2) => (this.x1, this.y1, this.x2, this.y2) = (x1, y1, x2, y2);

    /// <summary>
    /// Finds the sides of the rectangle beyond which a point lies. Called for several points in turn: <paramref name="acode"/> keeps the sides beyond which all
    /// of them lie, <paramref name="ocode"/> those beyond which any of them lies.
    /// </summary>
    public void ViewCode(int x, int y, ref CohenSutherland acode, ref CohenSutherland ocode)
    {
        CohenSutherland code = 0;
        if (x < x1) code |= CohenSutherland.CS_LEFT;
        if (x > x2) code |= CohenSutherland.CS_RIGHT;
        if (y < y1) code |= CohenSutherland.CS_TOP;
        if (y > y2) code |= CohenSutherland.CS_BOTTOM;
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
