using System;
using System.Collections.Generic;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// An effect cue: a short effect with pictures and sound. It comes from a pool, shows and moves the pieces of its template along a
/// timeline, and leaves nothing behind. The match never waits for a cue.
/// </summary>
public partial class Cinematic : PoolCtrl
{
    public enum eEventType { DESTROY = 0 }

    /// <summary>
    /// Owner, position and target of the cue. Not a property, since reading the target may change this struct, and a property would return a copy.
    /// </summary>
    [NotSaved] public CinematicInfo Info;

    /// <summary>Templates of the cue's pieces, which are its visible parts; once the cue is in the scene, its own copies of them.</summary>
    public SceneObject?[] Effects = [];

    /// <summary>Cues whose pieces are attached to other objects.</summary>
    static readonly List<Cinematic> attached = [];

    /// <summary>Reused list of the drawable components of a cue that ends.</summary>
    static readonly List<Drawable> looks = [];

    /// <summary>The parents that the cue's pieces had before they were attached to other objects.</summary>
    readonly Dictionary<Placement, Placement?> attachMap = [];

    /// <summary>Drawable components of the cue that are hidden while its last particles run out.</summary>
    readonly List<Drawable> hidden = [];

    /// <summary>Parts of the cue that are as large as the area that the skill hits.</summary>
    readonly List<CueReach> reaches = [];

    SceneObject?[] templates = [];

    static Cinematic() => Framework.StaticState.OnReset(attached.Clear);

    public Cinematic() => Func = new CmtFunction();

    public CmtFunction Func { get; }

    /// <summary>The manager that plays the cue; null while the cue waits in its pool.</summary>
    public CmtMgr? Player { get; private set; }

    public override void OnCreated()
    {
        Object.AllBelow(paints);
        Object.AllBelow(reaches);
        templates = Effects;
        Effects = new SceneObject?[templates.Length];
        for (int i = 0; i < templates.Length; i++)
            if (!MakePiece(i)) MDebug.LogError($"kEffect != null : {Name} ID : {i}");
    }

    public void Initialize(CinematicInfo info, CmtMgr? manager)
    {
        Initialize();
        Info = info;
        Info.Root = Object;
        Player = manager;
        Func.Init(this);
        for (int i = 0; i < Effects.Length; i++)
            if (Effects[i] is { IsDestroyed: true }) MakePiece(i);
        Paint();
        foreach (CueReach reach in reaches) reach.Fit(Info.SkillInfo);
        OnStart();
        OnStartSoundPlayback();
    }

    /// <summary>Lets the cue fade out: emitted particles live on, everything else vanishes.</summary>
    public void End()
    {
        Func.Clear();
        OnEnd();
    }

    protected virtual void OnStart() => Func.FireEvent(0, eEventType.DESTROY);

    protected virtual void OnEnd()
    {
        OnEndSoundStop();
        Func.FireEvent(LeaveParticles(), eEventType.DESTROY);
    }

    /// <summary>Stops the cue's particles and hides everything else. Returns the seconds until the last particle is gone.</summary>
    float LeaveParticles()
    {
        looks.Clear();
        foreach (SceneObject? piece in Effects)
            if (piece.Live() is { ActiveInScene: true } shown) shown.AllBelow(looks);
        float seconds = 0;
        foreach (Drawable look in looks)
        {
            if (look is Particles particles)
            {
                particles.Stop(below: false);
                if (particles.Count > 0) seconds = MathF.Max(seconds, particles.Life.Y);
            }
            else if (look.IsEnabled)
            {
                look.IsEnabled = false;
                hidden.Add(look);
            }
        }
        return seconds;
    }

    public void FireEvent(eEventType type)
    {
        if (type == eEventType.DESTROY) Release();
        else MDebug.LogError("FireEvent Out of range!");
    }

    /// <summary>Gives all cues back the pieces that are attached to an object. Called before the object vanishes or is used for another character.</summary>
    public static void TakeFrom(Placement bearer)
    {
        for (int i = attached.Count - 1; i >= 0; i--) attached[i].TakeBack(bearer);
    }

    /// <param name="isShown">Whether the cue's piece stays visible on a hidden object.</param>
    public void Attach(Placement source, Placement target, Vec3 offset, Vec3 rotation, bool isShown)
    {
        if (attachMap.Count == 0) attached.Add(this);
        attachMap.TryAdd(source, source.Parent);
        source.SetParent(target, false);
        source.LocalScale = target.LocalScale;
        source.LocalPosition = offset;
        source.LocalAngles = rotation;
        // The piece wakes only here: particles stay where they begin, and a sleeping piece cannot be hidden with the object.
        source.Object.Active = true;
        GameObjectHelper.SetLayerByParent(source, target, isShown, false);
    }

    public void SetPosition(Vec3 position) => Placement.Position = position;
    public void SetForward(Vec3 forward) => Placement.Forward = forward.Normalized;

    protected override bool OnUpdate(float deltaTime)
    {
        if (!IsInitialized()) return true;
        Func.OnUpdate(deltaTime);
        Paint();
        UpdateSound();
        SmoothUpdate();
        return true;
    }

    public override void Release()
    {
        if (Info.CmtEndFunc is { } ended)
        {
            Info.CmtEndFunc = null;
            ended(this);
        }
        Detach();
        foreach (Drawable look in hidden)
            if (!look.IsDestroyed) look.IsEnabled = true;
        hidden.Clear();
        Func.Release();
        OnEndSoundStop();
        Player?.RemoveCmt(this, false);
        Player = null;
        foreach (SceneObject? piece in Effects)
        {
            if (piece is null) MDebug.LogError("kEffect == null" + Name);
            // A piece may have been destroyed with the object that it was attached to. The next use creates it again.
            else if (!piece.IsDestroyed) piece.Active = false;
        }
        ForgetPath();
        base.Release();
    }

    /// <summary>Tells the manager that the cue is destroyed with the scene. Skills may still want to end their cues.</summary>
    public override void OnDestroyed()
    {
        attached.Remove(this);
        Player?.RemoveCmt(this, false);
        Player = null;
    }

    void Detach()
    {
        if (attachMap.Count == 0) return;
        foreach ((Placement piece, Placement? parent) in attachMap) Detach(piece, parent);
        attachMap.Clear();
        attached.Remove(this);
    }

    void Detach(Placement piece, Placement? parent)
    {
        if (piece.IsDestroyed || parent.Live() is null)
        {
            MDebug.LogError("kValue.Key == null || kValue.Value == null" + Name);
            return;
        }
        // The piece may have been hidden together with the object. It must be visible when the cue is played again, even without being attached.
        GameObjectHelper.SetVisibleRecursively(piece, true);
        piece.SetParent(parent, false);
        piece.LocalPosition = Vec3.Zero;
        piece.LocalRotation = Quat.Identity;
        piece.LocalScale = Vec3.One;
    }

    void TakeBack(Placement bearer)
    {
        foreach ((Placement piece, Placement? parent) in attachMap)
        {
            if (piece.IsDestroyed || !IsBelow(piece, bearer)) continue;
            piece.Object.Active = false;
            Detach(piece, parent);
        }
    }

    static bool IsBelow(Placement piece, Placement bearer)
    {
        Placement? at = piece.Parent;
        while (at is not null && at != bearer) at = at.Parent;
        return at is not null;
    }

    /// <summary>Creates a piece of the cue, also when it was destroyed with the object that it was attached to.</summary>
    bool MakePiece(int number)
    {
        if (templates[number].Live() is not { } template) return false;
        SceneObject piece = SceneObject.Copy(template, Placement);
        paints.RemoveAll(static paint => paint.IsDestroyed);
        piece.AllBelow(paints);
        reaches.RemoveAll(static reach => reach.IsDestroyed);
        piece.AllBelow(reaches);
        piece.Active = false;
        Effects[number] = piece;
        painted = default;
        return true;
    }
}
