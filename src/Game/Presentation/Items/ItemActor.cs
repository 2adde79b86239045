using System;
using System.Collections.Generic;
using DravGame.UI;
using Engine.Visuals;

namespace DravGame;

/// <summary>The model of an item on the battlefield. It only shows the state of the item; the rules of the match do not depend on it.</summary>
public sealed class ItemActor : PoolCtrl
{
    /// <summary>Number of times that an item fades out or in while it blinks, before it disappears.</summary>
    const int Fades = 16;

    /// <summary>Seconds in which an item flies to the character who takes it.</summary>
    const float FlightTime = 0.3f;

    /// <summary>Seconds that are skipped at the start of an item's flight to its taker, because the item hardly moves in them.</summary>
    const float HeadStart = 0.05f;

    static readonly Vec3 grip = new(0, 0.5f, 0);

    readonly List<Particles> particles = [];

    /// <summary>Visible parts of the model, each with its opacity while the item does not blink.</summary>
    readonly List<(Drawable Look, float Opacity)> looks = [];

    bool isSeen = true;
    float fadeTime, blinking, absorbing;
    Character? taker;
    Vec3 start;
    HUDAreaCoolDown? ring;

    /// <summary>Shows the item's name; null until it is first needed.</summary>
    public UIItemHud? Hud { get; private set; }

    public bool IsBlinking() => fadeTime > 0;
    public bool IsAbsorbing() => taker is not null;

    public static ItemActor? CreateItemActor(TableItemInBattle row, Vec3 position)
    {
        var made = PoolManager.Instance.Create<ItemActor>(row.ModelTemplate, null, position + new Vec3(row.PositionX, row.PositionY, row.PositionZ),
            Quat.Identity, MapDataPresentation.Instance.RootItem.Live(), 1);
        if (made is null)
        {
            MDebug.LogError("Item() -- m_kActor is null!");
            return null;
        }
        made.Init();
        made.Placement.LocalScale = new Vec3(row.ScaleX, row.ScaleY, row.ScaleZ);
        made.Placement.LocalAngles = new Vec3(row.RotationX, row.RotationY, row.RotationZ);
        return made;
    }

    public static void PreLoad(string template, int count) =>
        PoolManager.Instance.CreatePool(template, null, count, 0, MapDataPresentation.Instance.RootItem.Live());

    /// <summary>Resets the model, which may have shown another item before.</summary>
    public void Init()
    {
        StopBlinking();
        taker = null;
        ring.Live()?.SetActive(false);
        particles.Clear();
        Object.AllBelow(particles);
        looks.Clear();
        foreach (Drawable look in Object.AllBelow<Drawable>()) looks.Add((look, look.Colour.A));
        isSeen = true;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        PauseUnseenParticles();
        if (taker is not null) Absorb();
        if (IsBlinking()) Blink();
    }

    /// <summary>Sets the ring that shows how far a player has come in taking the item, from 0 to 1. 0 hides the ring.</summary>
    public void SetCdProgress(float progress)
    {
        if (ring.Live() is null && MapDataPresentation.Instance.HudMgr is { } hud)
        {
            ring = hud.CreateHudSceneObject("Prefabs/UI/AreaCoolDownHUD.prefab", Placement, Object.Below<MeshView>()) as HUDAreaCoolDown;
            ring?.SetColor(Colour.White);
        }
        ring.Live()?.SetActive(progress > 0);
        ring.Live()?.SetCdProgress(progress);
    }

    public UIItemHud? CreateHud(Item item) =>
        Hud ??= MapDataPresentation.Instance.HudMgr?.CreateHudSceneObject("Prefabs/UI/Canvas-Item-Hud.prefab", Placement, null) as UIItemHud;

    public void StartBlinking(float seconds) => (fadeTime, blinking) = (seconds / Fades, 0);

    public void StopBlinking()
    {
        if (IsBlinking()) SetOpacity(1);
        fadeTime = 0;
    }

    /// <summary>Lets the item fly to the character who takes it.</summary>
    public void StartAbsorbing(Character character, Vec3 from) => (taker, start, absorbing) = (character, from, HeadStart);

    public override void Release()
    {
        Cinematic.TakeFrom(Placement);
        base.Release();
        Hud.Live()?.Release();
        Hud = null;
    }

    void PauseUnseenParticles()
    {
        bool isSeenNow = looks.Count > 0 && looks[0].Look.Live() is { IsSeen: true };
        if (isSeenNow == isSeen) return;
        isSeen = isSeenNow;
        foreach (Particles particle in particles)
        {
            if (isSeen) particle.Live()?.Play(false);
            else particle.Live()?.Pause(false);
        }
    }

    void Blink()
    {
        blinking += Clock.FrameTime;
        float share = blinking / fadeTime;
        SetOpacity(MathF.Abs(share % 2 - 1));
    }

    void Absorb()
    {
        absorbing += Clock.FrameTime;
        float way = absorbing * absorbing / (FlightTime * FlightTime);
        Placement.Position = Vec3.Lerp(start, taker!.Position.vec3 + grip, Math.Min(way, 1));
        if (way >= 1 || !taker.Alive) taker = null;
    }

    /// <param name="opacity">Share of the model's normal opacity, from 0 to 1.</param>
    void SetOpacity(float opacity)
    {
        foreach (var (look, whole) in looks)
        {
            if (look.Live() is { } seen) seen.Colour = seen.Colour with { A = opacity * whole };
        }
    }
}
