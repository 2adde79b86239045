using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

/// <summary>Has no effect. Holds settings to adapt an element to a phone with a notch, but no device that runs the client has one.</summary>
public sealed class UGUISafeArea : SceneComponent
{
    [Saved]
    public sealed class ScaleObj
    {
        public RectPlacement? rectTrans;
        public Vec3 scale;
    }

    [Saved]
    public sealed class MovePosObj
    {
        public RectPlacement? rectTrans;
        public Vec3 offset;
    }

    public List<ScaleObj> CustomScaleArea = [];
    public List<MovePosObj> CustomSaftArea = [];
    public List<LayoutGroup> layouts = [];
    public bool PivotOffset, isAdapteAchor = true;
}
