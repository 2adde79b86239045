using System;
using System.Collections.Generic;
using Engine.Visuals;

namespace DravGame;

/// <summary>A cue that runs the steps that the catalogue lists for its class.</summary>
public sealed class ListedCue : Cinematic
{
    /// <summary>Class of the cue in the catalogue. If it is not set, the class has the same name as the cue's template.</summary>
    public CueClass Class;

    /// <summary>Seconds from the start of the cue until its last flying piece arrives; 0 while nothing flies.</summary>
    [NotSaved] public float Arrival;

    readonly List<Action<ListedCue>> always = [], endings = [];
    CueStep[]? lastSteps;
    CueLine? line;

    public CharAnimationCtrl? Animation => Info.Owner?.AnimComp.AnimCtrl;

    /// <summary>Returns a place on the model of the cue's owner, or null without a model.</summary>
    public SceneObject? Point(eHangPoint type, int index = 0) => Info.Owner?.Actor.Live()?.GetHangPoint(type, index);

    /// <summary>Returns a piece (a visible part) of the cue, or null if the cue's template has too few.</summary>
    public SceneObject? Piece(int number) => number < Effects.Length ? Effects[number] : null;

    /// <summary>
    /// Switches a piece of the cue that is attached to a model on or off. A piece that is off is not hidden and shown with the model: this is made up for when it
    /// is switched on.
    /// </summary>
    public void Switch(int number, bool isOn)
    {
        if (Piece(number).Live() is not { } piece || piece.Active == isOn) return;
        piece.Active = isOn;
        if (isOn && piece.Placement.Parent is { } bearer) GameObjectHelper.SetLayerByParent(piece.Placement, bearer, false, false);
    }

    public void SetGlow(float strength) => Info.Owner?.Actor.Live()?.SetShaderEmissionMultiplier(strength);

    /// <summary>Returns the buff of the cue's owner with this id, or null.</summary>
    public Skill.BuffInstance? FindBuff(int id) => Info.Owner is { } owner ? owner.Engine.BuffMgr.FindBuff(owner, id) : null;

    /// <summary>Colours a mark on the ground: red if the cue's owner is an enemy of the viewer, else in the given colour.</summary>
    public void TintRange(int piece, string child, Colour friendly)
    {
        if (Piece(piece)?.Placement.Find(child)?.Object.Get<Drawable>() is { } mark)
            mark.Colour = Func.IsFocuesedCharCamp() ? friendly : new Colour(1, 0, 0);
    }

    /// <summary>True when all particles and sounds of the cue have ended.</summary>
    public bool IsOver => !IsSounding && !Object.AllBelow<Particles>().Exists(static particles => particles.IsOn && particles.IsAlive);

    public void AtItsEnd(CueStep[] steps) => lastSteps = steps;

    public void Always(Action<ListedCue> action) => always.Add(action);
    public void Finally(Action<ListedCue> action) => endings.Add(action);

    protected override void OnStart()
    {
        Arrival = 0;
        line ??= CueCatalogue.Find(Class.Name ?? Name);
        if (line is not null) line.Begin(this);
        else
        {
            MDebug.LogError($"The template {Name} names no cue class, and no class has the template's name");
            base.OnStart();
        }
    }

    protected override void OnEnd()
    {
        if (lastSteps is not { } steps)
        {
            Finish();
            base.OnEnd();
            return;
        }
        lastSteps = null;
        foreach (CueStep step in steps) step.Begin(this, 0);
    }

    public override void OnLateFrame()
    {
        if (!IsInitialized()) return;
        for (int i = 0; i < always.Count; i++) always[i](this);
    }

    public override void Release()
    {
        base.Release();
        Finish();
        lastSteps = null;
    }

    void Finish()
    {
        foreach (Action<ListedCue> action in endings) action(this);
        endings.Clear();
        always.Clear();
    }
}
