using Engine.Visuals;

namespace DravGame;

/// <summary>Scales its object on screens that are wider or narrower than the designed size, so that all of it stays visible.</summary>
public sealed class LobbyCameraAdjustor : AdapteBase
{
    public bool NeedShrink = true, NeedExpand = true;
    public int Width = 1334, Height = 750;

    public override void OnCreated()
    {
        float design = (float)Width / Height, screen = (float)Screen.Width / Screen.Height;
        if (screen > design && NeedExpand || screen < design && NeedShrink) Placement.LocalScale = new Vec3(design / screen, design / screen, 1);
    }

    public override void AdapteIphoneX() => Placement.LocalScale = Vec3.One;
}
