using Engine.Ui;
using Engine.Visuals;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>
/// Darkens the screen except for one part of the interface, points at that part and blocks all others. In a match one instance serves all lessons; in the
/// lobby the component stands on the button to press next.
/// </summary>
public sealed class GuideButtonNode : SceneComponent
{
    public const string GuideButtonChildNodePath = "Prefabs/UI/GuideButtonChildNode.prefab", GuideChideNodeName = "GuideButtonChildNode";

    /// <summary>Canvas order in a match of the mask that darkens the screen, above everything else. The highlighted part is one higher.</summary>
    public const int SortOrder = 2800;

    /// <summary>Special value for the opacity of the dark mask, which is otherwise 0 to 1. It stands for the mask's default opacity.</summary>
    const float DefaultAlpha = 2;

    static GuideButtonNode? instance;

    public Colour DefaultColor = new(0, 0, 0, 0.5f);
    public float EffectOffsetX, EffectOffsetY, ColorAlpha;

    /// <summary>Whether to darken the screen around the highlighted part.</summary>
    public bool isShowMaskBg = true;
    /// <summary>Whether to draw the highlighted part above the mask that darkens the screen.</summary>
    public bool isSetOrder = true;

    /// <summary>Template of the effect that points at the highlighted part of the interface; empty for none.</summary>
    public string EffectPath = "";

    [NotSaved] public SceneObject? CurrentUINode;

    int order = SortOrder;
    SceneObject? effectNodeGo, mask;

    /// <summary>Canvas that raises the highlighted part above the dark mask; null while the part is not raised.</summary>
    Canvas? lifted;

    static GuideButtonNode() => Framework.StaticState.OnReset(static () => instance = null);

    /// <summary>The instance that highlights parts of the interface for all lessons of a match.</summary>
    public static GuideButtonNode Instance => instance = instance.Live() ?? new SceneObject(nameof(GuideButtonNode)).Add<GuideButtonNode>();

    /// <summary>Hides the effect that points at the highlighted button while that button is locked.</summary>
    public override void OnFrame()
    {
        if (effectNodeGo.Live() is { } effect) effect.Active = Object.Get<KeyButton>() is not { IsLocked: true };
    }

    public override void OnDestroyed() => Clear();

    public void ShowMask(SceneObject go, string mainEffectPath, float alpha, float offsetX, float offsetY, bool isShowMaskBg, bool isSetOrder)
    {
        Clear();
        (EffectPath, ColorAlpha, EffectOffsetX, EffectOffsetY) = (mainEffectPath, alpha, offsetX, offsetY);
        (this.isShowMaskBg, this.isSetOrder) = (isShowMaskBg, isSetOrder);
        Init(go);
    }

    /// <summary>Highlights a part of the interface. Returns false outside a match, where it does nothing.</summary>
    public bool Init(SceneObject go)
    {
        if (BattleEngine.Current is null) return false;
        PointAt(go);
        return true;
    }

    public void CloseMask() => Clear();

    /// <summary>Highlights the part of the interface on which this component stands.</summary>
    public void AttachNode(TableGuideButtonNodeCfg cfg)
    {
        Clear();
        (EffectPath, EffectOffsetX, EffectOffsetY, ColorAlpha) = (cfg.EffectPath, cfg.EffectOffsetX, cfg.EffectOffsetY, DefaultAlpha);
        // The mask lies just above the button's panel, so that a dialog that opens later is above the mask and can be answered.
        if (Object.Above<LuaBehaviour>() is { } panel) order = DravUIManager.OrderOf(panel) + 1;
        PointAt(Object);
    }

    public void HandleClick() => Destroy();

    void PointAt(SceneObject go)
    {
        CurrentUINode = go;
        if (isSetOrder) Lift(go);
        ShowMaskImage();
        if (EffectPath == "" || TemplateHelper.InstantiateAndReset(EffectPath, go.Placement) is not { } effect) return;
        effectNodeGo = effect;
        effect.Name = "EffectNode";
        if (effect.Placement is RectPlacement rect) rect.AnchoredPosition += new Vec2(EffectOffsetX, EffectOffsetY);
    }

    void Lift(SceneObject go)
    {
        if (go.Get<Canvas>() is not null) return;
        lifted = go.Add<Canvas>();
        (lifted.OverridesOrder, lifted.Order) = (true, order + 1);
    }

    void ShowMaskImage()
    {
        if (DravUIManager.Instance.UIRoot?.Object is not { } root || root.Get<CameraView>() is null)
        {
            MDebug.LogError("could not found guiCamera");
            return;
        }
        mask = root.Placement.Find(GuideChideNodeName)?.Object ?? TemplateHelper.InstantiateAndReset(GuideButtonChildNodePath, root.Placement);
        if (mask is null) return;
        mask.Name = GuideChideNodeName;
        mask.Active = true;
        // The dark mask uses the camera of the highlighted part's canvas, because canvas orders only apply within one camera.
        if (mask.Get<Canvas>() is { } canvas) (canvas.Camera, canvas.Order) = (CurrentUINode!.Above<Canvas>()?.Top.Camera, order);
        if (mask.Placement.Find("Mask/Image")?.Object.Get<Image>() is not { } image) return;
        image.Object.Active = isShowMaskBg;
        image.Colour = ColorAlpha == DefaultAlpha ? DefaultColor : DefaultColor.WithAlpha(ColorAlpha);
    }

    void Clear()
    {
        effectNodeGo.Live()?.Destroy();
        lifted.Live()?.Destroy();
        if (mask.Live() is { } shown) shown.Active = false;
        (effectNodeGo, lifted, mask) = (null, null, null);
        isShowMaskBg = isSetOrder = true;
    }
}
