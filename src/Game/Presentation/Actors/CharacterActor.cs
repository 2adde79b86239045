using Engine.Visuals;

namespace DravGame;

/// <summary>A component of a model that is told which character the model belongs to.</summary>
public interface ILogicCharHandler
{
    void OnLogicCharInitComplete(Character c);
}

/// <summary>
/// The visible model of a character. It comes from a pool, follows its character once a rendered frame and never changes anything in the
/// match.
/// </summary>
public partial class CharacterActor : PoolCtrl
{
    readonly TimerMgr timerMgr = new();
    Character? owner;
    CharacterArtInterface? artInterface;
    Drawable? unitRenderer;
    FOWRevealer? revealer;
    Vec2 fowRange;

    /// <summary>True when the model's visibility has changed and the model must still be shown or hidden.</summary>
    bool visibleFreshFlag = true;

    bool hid, isVisible = true;

    /// <summary>Whether the model is hidden even from viewers who may see the character.</summary>
    public bool Hid
    {
        get => hid;
        set
        {
            visibleFreshFlag |= hid != value;
            hid = value;
        }
    }

    /// <summary>Whether the rules of sight let the viewer see the character.</summary>
    public bool IsVisible
    {
        get => isVisible;
        set
        {
            visibleFreshFlag |= isVisible != value;
            isVisible = value;
        }
    }

    /// <summary>True when a camera draws the model.</summary>
    public bool IsRendering { get; set; }

    CharacterArtInterface? Art => artInterface = artInterface.Live() ?? Object.Get<CharacterArtInterface>();

    public Character? GetCharacter() => owner;

    public void OnInitSuccess(Character character)
    {
        owner = character;
        foreach (var handler in Object.All<ILogicCharHandler>()) handler.OnLogicCharInitComplete(character);
        if (!character.Info.IsUsingFOW) return;
        revealer = Object.Get<FOWRevealer>() ?? Object.Add<FOWRevealer>();
        revealer.IsEnabled = false;
    }

    public new void Destroy() => Release();

    public override void Release()
    {
        Cinematic.TakeFrom(Placement);
        base.Release();
    }

    /// <summary>A new model stays hidden until its character's rules of sight show it.</summary>
    public override void OnFirstFrame()
    {
        ResetUnitRenderer();
        IsVisible = false;
        UpdateVisible();
    }

    public void ResetUnitRenderer()
    {
        unitRenderer = (Drawable?)Object.Below<FigureView>() ?? Object.Below<MeshView>();
        IsRendering = unitRenderer?.IsSeen == true;
    }

    public override void OnFrame()
    {
        IsRendering = unitRenderer.Live()?.IsSeen == true;
        if (this.owner is not { Engine: { State: BattleEngine.EState.Ready or BattleEngine.EState.Running } engine } owner) return;
        if (owner.IsSleep && owner.Alive && owner.PlayerIndex != engine.GetFocusedCharacter()?.PlayerIndex) IsVisible = false;
        else UpdatePerformance(Clock.FrameTime);
        UpdateVisible();
    }

    /// <summary>Updates the model from its character: its direction, aim, position and visibility, then the elements above it.</summary>
    public virtual void UpdatePerformance(float dt)
    {
        if (this.owner is not { } owner) return;
        owner.FaceDirComp.AffectActor(this, dt);
        owner.SkillComp.AffectActor(this, dt);
        owner.MoveComp.AffectActor(this, dt);
        owner.FacadeComp.AffectActor(this, dt);
        owner.HudComp.AffectActor(this, dt);
    }

    /// <summary>Turns the model to the direction of a shot and raises its weapon at once, so that the shot's effects start at the right place.</summary>
    public void AimAt(Vec3 way)
    {
        if (owner?.AnimComp.AnimCtrl is not CacAnimator animator || way with { Y = 0 } == Vec3.Zero) return;
        // Otherwise the model of a character that walks elsewhere would turn away again for the first frame of an aim.
        animator.SetBool((int)ANIM_PARAM.IsAim, true, false);
        Placement.Forward = way with { Y = 0 };
        Object.Get<FigureMotion>()?.RaiseWeapon();
    }

    public override void OnLateFrame()
    {
        if (this.owner is not { Engine: { } engine } owner || engine.GetFocusedCharacter() is not { } focused)
        {
            ShowRoof();
            return;
        }
        HidRoof(focused);
        timerMgr.OnUpdate(Clock.FrameTime);
        if (this.revealer.Live() is not { } revealer) return;
        revealer.IsEnabled = focused.Camp == owner.Camp || engine.Type == LevelType.Watching;
        if (revealer.IsEnabled && owner.IsMainChar) revealer.SetMainRevealer();
    }

    public override void OnDisabled() => ShowRoof();

    public void UpdateVisible()
    {
        if (!visibleFreshFlag) return;
        if (Art is not { } art)
        {
            MDebug.LogError("m_kArtInterface == null!! CharacterId: " + owner?.CharacterID);
            return;
        }
        art.SetVisible(IsVisible && !Hid);
        visibleFreshFlag = false;
    }

    public SceneObject? GetHangPoint(eHangPoint type, int index)
    {
        if (Art is { } art) return art.GetHangPoint(type, index).Object;
        MDebug.LogError("m_kArtInterface == null");
        return null;
    }

    /// <summary>
    /// Returns the place on the model where a shot at a target begins: the muzzle or, when the target is nearer than the muzzle of a long gun, the middle of the
    /// body at the same height. Null when the model has no such gun.
    /// </summary>
    public Vec3? MuzzleFor(Vec3 target, eHangPoint gun, int index = 0)
    {
        if (GetHangPoint(gun, index) is not { } point) return null;
        Vec3 body = Placement.Position, muzzle = point.Placement.Position;
        bool isNearer = ((target - body) with { Y = 0 }).SquareLength < ((muzzle - body) with { Y = 0 }).SquareLength;
        return isNearer ? body with { Y = muzzle.Y } : muzzle;
    }

    public void SetFOWRange(float range)
    {
        fowRange = new Vec2(fowRange.X, range);
        if (this.revealer.Live() is { } revealer) revealer.range = new Vec2(0, range);
    }

    public void SetFOWHeight(float height)
    {
        if (this.revealer.Live() is { } revealer) revealer.height = height;
    }

    /// <summary>Sets the size of a monster by its level: grown monsters are larger.</summary>
    public void ScaleToLevel(int level)
    {
        if (owner is { } monster && TableIOCharGrowthScriptable.Get()?.GetData(GameConst.GetCharacterGrowthKey(monster.CharacterID, level)) is { } row)
            Placement.LocalScale = Vec3.One * row.ModelSize.ToFloat;
    }

    /// <summary>Adds a timer that shakes the model. It replaces all timers that would start at the same time or later.</summary>
    public void AddTimer(Timer timer)
    {
        timerMgr.Clear(timer.GetTriggerTime());
        timerMgr.AddTimer(timer);
    }

    /// <summary>Sets how strongly the character's body glows: 0 for not at all; 1 doubles its brightness.</summary>
    public void SetShaderEmissionMultiplier(float multiplier) => owner?.FacadeComp.SetShaderEmissionMultiplier(multiplier);
}
