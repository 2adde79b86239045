using System;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>A number that springs out of a character, flies off with the blow, rises and fades.</summary>
public sealed class PopupText : PoolCtrl
{
    const int PoolCount = 10;
    const float Nearer = 0.35f;

    /// <summary>Whether numbers for damage, healing and experience are shown at all. Switched off on weak devices.</summary>
    public static bool EnablePopupText { get; set; } = true;

    /// <summary>Images for the digits of the number. More are created as they are needed.</summary>
    public Image[] Image_Damage = [];

    /// <summary>Holds the digits of the number, which grow, rise and fade together.</summary>
    public AlphaGroup Group_Grid = null!;

    /// <summary>Prefix of the names of the digit sprites.</summary>
    public string NumImgPrefix = "";

    /// <summary>Distance from one digit of the number to the next, in units of the canvas.</summary>
    public float DigitWidth = 30;

    /// <summary>Inverse of the seconds for which the number is shown. YPosSpan and AlphaSpan are shares of this time.</summary>
    public float Lifespan = 1.5f;

    public float YPosSpan = 0.6f, AlphaSpan = 0.1f;

    /// <summary>Seconds in which the number fades out.</summary>
    public float AlphaDuration = 0.2f;

    public float YPosOffset = 0.5f, XZPosOffset = 2, XZRndPosOffset = 1;
    public float FontSizeFactor = 20;
    public float ExpPopupY = 0.5f;
    public Curve DamageFontPosTween = new(), DamageFontSizeTween = new();

    Vec3 impactDir, textVector3;
    bool isVisible, tweenColor, expPopup;
    float timer, fadeOutTime;

    static PopupText() => Framework.StaticState.OnReset(static () => EnablePopupText = true);

    /// <param name="exp">True for experience, which rises from the head instead of flying off.</param>
    public static void Create(string path, Vec3 position, Vec3 impactDirection, float value, bool exp)
    {
        if (!EnablePopupText) return;
        PoolManager.Instance.Create<PopupText>(path, null, position, Quat.Identity, MapDataPresentation.Instance.RootPopup.Live(), PoolCount)
            ?.Init(position, impactDirection, value, exp);
    }

    public static void PreLoad()
    {
        if (TableSkillPopupScriptable.Get() is not { } table) return;
        foreach (TableSkillPopup row in table.GetAllData().Values)
            foreach (string path in new[] { row.NormalPopup, row.CurePopup, row.CriticalPopup, row.ExpPopup, row.VitalCurePopup })
                if (!string.IsNullOrEmpty(path)) Preload(path, MapDataPresentation.Instance.RootPopup.Live());
    }

    public static void Preload(string path, SceneObject? root) => PoolManager.Instance.CreatePool(path, null, PoolCount, 0, root);

    public void Init(Vec3 position, Vec3 impactDirection, float value, bool exp)
    {
        SetDigits(((long)MathF.Ceiling(value)).ToString(CultureInfo.InvariantCulture));
        Vec3 way = impactDirection.Normalized * XZPosOffset;
        Placement? camera = CameraController.MainCamera.Live()?.Placement;
        if (camera is not null) Placement.Rotation = camera.Rotation;
        Placement.Position = Unhidden(camera, exp ? position + Placement.Up * ExpPopupY : position + way / 2);
        impactDir = Unhidden(camera, exp ? position + (Placement.Up + Vec3.Up) * XZPosOffset
            : position + way + (Chance.OnSphere with { Z = 0 }) * XZRndPosOffset);
        expPopup = exp;
        isVisible = tweenColor = true;
        timer = fadeOutTime = 0;
        textVector3 = Vec3.Zero;
        Group_Grid.Alpha = 1;
        Group_Grid.Placement.LocalPosition = Vec3.Zero;
        // The number looks equally large from near and far.
        float distance = camera is null ? 0 : Vec3.Distance(camera.Position, Placement.Position);
        Placement.LocalScale = Vec3.One * Math.Clamp(distance * 0.015f / FontSizeFactor, 0, 1);
        Resize();
    }

    public override void OnLateFrame()
    {
        if (!isVisible) return;
        timer += Clock.FrameTime * Lifespan;
        Resize();
        Placement.Position = Vec3.Lerp(Placement.Position, impactDir, DamageFontPosTween.At(timer));
        if (!expPopup && timer >= YPosSpan)
        {
            textVector3 = textVector3 with { Y = DamageFontPosTween.At(timer - YPosSpan) * YPosOffset };
            Group_Grid.Placement.LocalPosition = textVector3;
        }
        Fade();
        if (timer <= 1) return;
        isVisible = false;
        Release();
    }

    /// <summary>Moves a position toward the camera, so that no wall hides the number.</summary>
    static Vec3 Unhidden(Placement? camera, Vec3 place) => camera is null ? place : Vec3.Lerp(place, camera.Position, Nearer);

    void Fade()
    {
        if (fadeOutTime > 0)
        {
            fadeOutTime -= Clock.FrameTime;
            Group_Grid.Alpha = Math.Clamp(fadeOutTime, 0, AlphaDuration) / AlphaDuration;
        }
        if (!tweenColor || timer < AlphaSpan) return;
        tweenColor = false;
        fadeOutTime = AlphaDuration;
    }

    void Resize()
    {
        if (!expPopup) Group_Grid.Placement.LocalScale = Vec3.One * DamageFontSizeTween.At(timer);
    }

    void SetDigits(string text)
    {
        if (text.Length > Image_Damage.Length) Array.Resize(ref Image_Damage, text.Length);
        for (int i = 0; i < Image_Damage.Length; i++)
        {
            if (i >= text.Length)
            {
                if (Image_Damage[i].Live() is { } spare) spare.Object.Active = false;
                continue;
            }
            Image digit = Image_Damage[i] = Image_Damage[i].Live()
                ?? SceneObject.Copy(Image_Damage[0].Object, Image_Damage[0].Placement.Parent).Get<Image>()!;
            digit.Object.Active = true;
            digit.Sprite = DravUIUtility.GetSpriteFromSheet(NumImgPrefix + text[i]);
            digit.Placement.LocalPosition = new Vec3((i - (text.Length - 1) / 2f) * DigitWidth, 0, 0);
        }
    }
}
