using Engine.Ui;
using Engine.Visuals;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>
/// Darkens the screen but for one part of the interface and points at it. In a match one serves all lessons; in the lobby it stands
/// on the key that is to be pressed next, and no other can be pressed.
/// </summary>
public sealed class GuideButtonNode : SceneComponent
{
    public const string GuideButtonChildNodePath = "Prefabs/UI/GuideButtonChildNode.prefab", GuideChideNodeName = "GuideButtonChildNode";

    /// <summary>In a match above everything; what is pointed at lies one higher.</summary>
    public const int SortOrder = 2800;

    /// <summary>An opacity that leaves that of <see cref="DefaultColor"/>.</summary>
    const float DefaultAlpha = 2;

    static GuideButtonNode? instance;

    public Colour DefaultColor = new(0, 0, 0, 0.5f);
    public float EffectOffsetX, EffectOffsetY, ColorAlpha;

    /// <summary>The screen is darkened; the part lies above that.</summary>
    public bool isShowMaskBg = true, isSetOrder = true;

    /// <summary>The template that points at the part.</summary>
    public string EffectPath = "";

    [NotSaved] public SceneObject? CurrentUINode;

    int order = SortOrder;
    SceneObject? effectNodeGo, mask;

    /// <summary>Present only while the part is lifted.</summary>
    Canvas? lifted;

    static GuideButtonNode() => Framework.StaticState.OnReset(static () => instance = null);

    /// <summary>The instance that serves all lessons.</summary>
    public static GuideButtonNode Instance => instance = instance.Live() ?? new SceneObject(nameof(GuideButtonNode)).Add<GuideButtonNode>();

    /// <summary>Nobody is sent to a key that is locked for now.</summary>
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

    /// <summary>False without a match.</summary>
    public bool Init(SceneObject go)
    {
        if (BattleEngine.Current is null) return false;
        PointAt(go, takesHits: false);
        return true;
    }

    public void CloseMask() => Clear();

    /// <summary>Shows the hint for the part on which the component stands.</summary>
    public void AttachNode(TableGuideButtonNodeCfg cfg)
    {
        Clear();
        (EffectPath, EffectOffsetX, EffectOffsetY, ColorAlpha) = (cfg.EffectPath, cfg.EffectOffsetX, cfg.EffectOffsetY, DefaultAlpha);
        // Questions that come up meanwhile can be answered.
        if (Object.Above<LuaBehaviour>() is { } panel) order = DravUIManager.OrderOf(panel) + 1;
        PointAt(Object, takesHits: true);
    }

    public void HandleClick() => Destroy();

    /// <param name="takesHits">Nothing else can be pressed. In a match all keys still work.</param>
    void PointAt(SceneObject go, bool takesHits)
    {
        CurrentUINode = go;
        if (isSetOrder) Lift(go);
        ShowMaskImage(takesHits);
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

    void ShowMaskImage(bool takesHits)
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
        // In the picture that the part is in: an order counts only there.
        if (mask.Get<Canvas>() is { } canvas) (canvas.Camera, canvas.Order) = (CurrentUINode!.Above<Canvas>()?.Top.Camera, order);
        if (mask.Placement.Find("Mask/Image")?.Object.Get<Image>() is not { } image) return;
        image.Object.Active = isShowMaskBg;
        image.TakesHits = takesHits;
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
